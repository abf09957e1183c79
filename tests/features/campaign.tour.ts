import type { Hint } from '../../tools/tour/hints.ts';
import { campaignOf } from '../../world/server/game/campaign.ts';

export default {
  ways: {
    zhandou1: ['btnAutoHuting'],
    zhandou8: ['btnAutoHuting', 'wait 2000', 'imgTreasure'],
    zhandou: ['btnAutoHuting', 'wait 2000', 'btnChlg', 'btnSave'],
  },
  books: {
    // the later the hunt for it has begun, the less lies in the chest
    chest: {
      client: ({ managers: { campaign } }) => ({ since: -campaign.huntInfo!.starttick }),
      server: (player) => ({ since: -campaignOf(player).starttick }),
    },
  },
} satisfies Hint;
