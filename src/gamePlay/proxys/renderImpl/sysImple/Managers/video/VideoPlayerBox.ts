/*
 * Shows one player of a record: name, verdict, fighting strength, arena place, heroes and relics.
 * VideoBox adds left, win and arena to the player's data, and the functions of briefings turn the
 * rest into what the cells take.
 */
import type { pbFightBriefingPlayer } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { VideoPlayerBoxUI } from '#ui/cells/VideoPlayerBoxUI';
import { briefedGrid, briefedName, briefedRelics, verdictOf } from './briefings.ts';

const UNRANKED_TEXT = 330;

interface VideoPlayer extends pbFightBriefingPlayer {
  left: boolean;
  win: boolean;
  /** The record is one of the arena, where he has a place. */
  arena: boolean;
}

/** One side of a record. */
export class VideoPlayerBox extends VideoPlayerBoxUI<VideoPlayer> {
  protected override showData({ name, onlyid, win, fightscore, arena, racerank, fightobjs, left }: VideoPlayer): void {
    this.labName.text = briefedName({ name, onlyid });
    this.imgState.skin = verdictOf(win);
    // nobody has measured a boss
    this.boxCP.visible = Number(fightscore) > 0;
    this.labCP.text = String(fightscore);
    this.labRank.visible = arena;
    // A racerank of 0 or none reads as unranked.
    this.labRank.text = racerank ? `第${racerank}名` : StrTools.toStr(UNRANKED_TEXT);
    // Empty cells stay as null, so each hero keeps his place in the grid.
    this.listCard.array = briefedGrid(fightobjs, left).map((hero) => hero?.card ?? null);
    this.listSkill.array = briefedRelics(fightobjs);
    this.labNull.visible = !this.listSkill.array.length;
  }
}
