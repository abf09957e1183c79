/*
 * Tells the tour how to reach windows of the guild that lie several taps deep. Besides buttons and
 * visible texts, a path may hold steps such as a drag or a wait, which run in their place in the
 * order.
 */
import type { Hint } from '../../tools/tour/hints.ts';

/**
 * The satisfies check reports a misshapen entry at compile time.
 */
export default {
  ways: {
    guild3: ['btnClan', 'btnMember'],
    guild4: ['btnClan', 'btnList'],
    guild5: ['btnClan', 'btnMember', '入会条件'],
    guild6: ['btnClan', 'btnMember', '入会条件', '发布招募'],
    guild7: ['btnClan', 'btnMember', 'btnApp'],
    guild10: ['btnClan', 'btnQuest'],
    guild11: ['btnClan', 'btnNotice'],
    guildboss1: ['btnClan', 'btnBoss', 'btnRank'],
    guildboss2: ['btnClan', 'btnBoss', 'btnRwd'],
    guildhongbao: ['btnClan', 'btnRedBag'],
    guildhongbao1: ['btnClan', 'btnRedBag', 'listGet', 'btnConfirm', 'drag listGet 0,-900', 'wait 1000', '已抢到'],
    guildskill: ['btnClan', 'btnSkill'],
    guildskill2: ['btnClan', 'btnSkill', 'btnReset'],
    guildshouling2: ['btnClan', 'btnLeader', 'btnRank'],
    paimaitips: ['btnClan', 'btnLeader', '公会拍卖', 'btnLog'],
  },
  // the guild would be dissolved, or have another leader
  avoid: { guild3: ['btnLeave', 'btnjob1'] },
} satisfies Hint;
