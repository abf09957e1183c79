/*
 * Serves three requests: a new name, a gift code and the choice of reminders. Each checks what the
 * client sent before it changes the role or the player's saved settings, and then answers. Refused
 * names and codes go back in the answers that success uses too, other refusals as a common result.
 */
import { FriendEvent } from '#features/friend/FriendCmd';
import { GiftCode, RENAME_CARD, RenameCode, SetingCmd } from '#features/Seting/SetingCmd';
import { notifyFriends } from './friend/relations.ts';
import { Coin, FAILED, type Feature, type Goods, kept, need, parameter, pay, refuse, reward } from './kit/index.ts';
import { faultOfName, isNameTaken } from './names.ts';

/** The codes that the announcements give away. Each player may use each once. */
const GIFTS = new Map<string, Goods>([
  ['CORVANE', [[Coin.YB, 300], '320001_5']],
  ['LANTERN', [[Coin.GOLD, 50_000], '350004_1']],
]);

/** `reminders` are the kinds that he has agreed to. This world has no host that could deliver one. */
const settingsOf = kept('Seting', () => ({ codes: [] as string[], reminders: [] as number[] }));
const MOST_REMINDERS = 32;

/** New names, gift codes and reminders. */
export const Seting: Feature = {
  requests: {
    [SetingCmd.REQ_RENAME](player, { newname }) {
      const { role, zone } = player;
      const fault = faultOfName(newname);
      if (fault) refuse(RenameCode[fault]);
      need(!isNameTaken(zone, newname), RenameCode.TAKEN);
      // The first new name is free, as `renamed` is still unset; from the second on each costs a
      // card. Paying comes after the checks of the name, so a bad or taken one costs nothing.
      if (role.renamed) pay(player, [parameter(RENAME_CARD), 1], RenameCode.NO_CARD);
      role.name = newname;
      role.renamed = (role.renamed ?? 0) + 1;
      player.send(SetingCmd.RET_RENAME, { thecode: RenameCode.DONE, newname, changenametime: role.renamed });
      notifyFriends(player, FriendEvent.NAME_CHANGED);
    },
    [SetingCmd.REQ_GIFT_CODE](player, { m_ucCode }) {
      const code = m_ucCode.toUpperCase();
      const gift = need(GIFTS.get(code), GiftCode.UNKNOWN);
      const { codes } = settingsOf(player);
      // Compared and kept in capitals, so "lantern" is refused after "LANTERN".
      need(!codes.includes(code), GiftCode.USED);
      codes.push(code);
      player.send(SetingCmd.RET_GIFT_CODE, { m_ucResult: GiftCode.DONE });
      reward(player, gift);
    },
    [SetingCmd.REQ_UPDATE_SUB_MSG](player, { eType }) {
      // The list is saved as it comes, replacing the old one, so its length is bounded: 32 pass,
      // 33 are refused.
      need(eType.length <= MOST_REMINDERS);
      settingsOf(player).reminders = [...eType];
      player.send(SetingCmd.RET_UPDATE_SUB_MSG, { eType });
    },
  },
  refused(player, code, cmd) {
    if (cmd === SetingCmd.REQ_RENAME)
      player.send(SetingCmd.RET_RENAME, { thecode: code === FAILED ? RenameCode.FAILED : code });
    else if (cmd === SetingCmd.REQ_GIFT_CODE)
      player.send(SetingCmd.RET_GIFT_CODE, { m_ucResult: code === FAILED ? GiftCode.FAILED : code });
    else player.result(cmd, code);
  },
};
