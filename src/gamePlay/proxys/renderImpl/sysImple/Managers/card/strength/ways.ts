// All ways for heroes to grow, one a line. The client and the world both add them up.

export { blessingBonus } from '../../blessing/blessingRules.ts';
export { clanActivityBonus } from '../../clan/task/activityRules.ts';
export { collectionBonus, museumBonus } from '../../collection/collectionRules.ts';
export { equipment } from '../../equip/masterRules.ts';
export { skinBonus } from '../../fashion/fashionRules.ts';
export { fateBonus } from '../../fate/fateRules.ts';
export { borderBonus, bubbleBonus, headBonus } from '../../feature/featureRules.ts';
export { gemBonus } from '../../gem/socketRules.ts';
export { jewelLevels, jewelStars } from '../../jewel/jewelRules.ts';
export { peerageBonus } from '../../juewei/jueweiRules.ts';
export { resonanceBonus } from '../../levCrystal/crystalRules.ts';
export { potionBonus } from '../../pellet/pelletRules.ts';
export { relicBonus } from '../../relic/relicRules.ts';
export { runeBonus } from '../../rune/runeRules.ts';
export { grimoireBonus } from '../../talent/grimoires/grimoireRules.ts';
export { talentBonus } from '../../talent/talentRules.ts';
export { titleBonus } from '../../title/titleRules.ts';
export { valhallaBonus } from '../../valhalla/valhallaRules.ts';
export { chartBonus } from '../../xingpan/chartRules.ts';
export { badgeBonus } from '../badge/badgeRules.ts';
export { awakening } from '../cardMain/awakenRules.ts';
export { bondBonus } from '../foreordination/bondRules.ts';
export { tacticBonus } from '../format/tactical/tacticRules.ts';
export { godHoodBonus } from '../godHood/godHoodRules.ts';
export { beastBonus } from '../ScaredAni/beastRules.ts';
export { training } from '../trainRules.ts';
export { innateSkills } from './innateSkills.ts';
