/*
 * Turns a post number into its name, badge and two colours by using it as an index into `POSTS`,
 * so the rows must stay in the order of the post values. A number without a row, such as -1 for an
 * unknown post, gives an empty name, badge and colours.
 */
import { cStr } from '#game/kyr/render/sysTools/richText';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { Post } from './ClanCmd.ts';
import { clanPicture } from './clanWords.ts';

const POSTS = [
  { name: 1002, badge: '', colour: '#f6e2cd', deepColour: '#0a85e8' },
  { name: 1003, badge: 'biaoqian1.png', colour: '#49a7ff', deepColour: '#bd30ff' },
  { name: 972, badge: 'biaoqian2.png', colour: '#f7419f', deepColour: '#e67201' },
];

/** The posts in a guild, and how they are shown. */
export const ClanJobType = {
  ...Post,
  getJobName: (post: number): string => (POSTS[post] ? StrTools.toStr(POSTS[post].name) : ''),
  getJobIcon: (post: number): string => (POSTS[post]?.badge ? clanPicture(POSTS[post].badge) : ''),
  getJobColor: (post: number): string => POSTS[post]?.colour ?? '',
  getJobColor2: (post: number): string => POSTS[post]?.deepColour ?? '',
  FormatedJob: (post: number): string => cStr(ClanJobType.getJobName(post), ClanJobType.getJobColor(post)),
};
