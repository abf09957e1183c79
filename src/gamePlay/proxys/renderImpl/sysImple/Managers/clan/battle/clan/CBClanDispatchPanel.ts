/*
 * Edits the player's own list of entrusted heroes and sends it as a whole. `openPanel` fills the
 * slots from the server's answer and keeps a copy of the ids, against which `draw` tells whether
 * anything has changed. Taps on the slots and on the hero cells end in `addCard` and `delCard`,
 * which must change `slots` and `saveCard` together.
 */
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type { pbClanWarReturnClanDispatchInfo } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { guildPK13UI } from '#ui/guildPK13UI';
import { SysRef } from '../../../../SysRef.ts';
import { Card } from '../../../card/cardBase/Card.ts';
import { CBOptType, ClanBattleCmd, WarGp } from '../cmd/ClanBattleCmd.ts';
import { WarRoom } from '../WarRoom.ts';

const [FULL_TEXT, NOT_NOW_TEXT] = [1096, 1836];

/** Where a member chooses the heroes that his guild's officers may field. */
export class CBClanDispatchPanel extends WarRoom<guildPK13UI> {
  private slots: (Card | undefined)[] = [];
  private before: ReadonlySet<Id> = new Set();
  /** The ids of the chosen, in the order in which they were. */
  readonly saveCard = new Set<Id>();

  constructor() {
    super(guildPK13UI, { standsAlone: true, free: true });
  }

  override initManager(): void {
    this.closeOnceOrdered();
    // a new stage of the day begins with the second
    this.listen([ClanBattleCmd.RET_HERO_BAGS, ClanBattleCmd.RET_MAINUI], this.redraw);
  }

  openPanel({ dispatch }: pbClanWarReturnClanDispatchInfo): void {
    const mine = dispatch.find(({ playerOnlyid }) => playerOnlyid === LoginInfo.loginOnlyID)?.cards ?? [];
    // `delCard` reads `lock` and `resVal` from the `clanWar` attached here. Entries without `info`
    // are dropped and take no slot.
    const heroes = mine.flatMap(({ info, lock, resVal }) =>
      info ? Object.assign(new Card(info), { clanWar: { lock, resVal } }) : [],
    );
    // Empty slots must be real `undefined` elements: `addCard` looks for them with `indexOf`,
    // which skips the holes of a sparse array. Heroes beyond the length are cut off.
    this.slots = Array.from({ length: this.getGpV(WarGp.ENTRUSTED_HEROES) }, (_, slot) => heroes[slot]);
    this.saveCard.clear();
    for (const hero of this.slots) if (hero) this.saveCard.add(hero.OnlyID);
    // A copy, because `saveCard` itself goes on changing and would otherwise always equal its own
    // earlier state.
    this.before = new Set(this.saveCard);
    this.openMe();
  }

  override initPanel(): void {
    const { listSlot, btnDispatch } = this.view;
    listSlot.selectHandler = (slot) => {
      const hero = this.slots[slot];
      if (hero) this.delCard(hero);
      listSlot.selectedIndex = -1;
    };
    btnDispatch.on('tap', this, this.send);
  }

  override draw(): void {
    const { view, slots, saveCard } = this;
    view.listSlot.array = slots.map((card) => ({ card }));
    // `sort` works in place, so the copy keeps the manager's own order as it is.
    view.listCard.array = [...SysRef.clanBattleManager.cards].sort(SysRef.clanBattleFormat.benchOrder);
    view.labDispatchNum.text = `${saveCard.size}/${slots.length}`;
    // The same size and no new id mean the same set, whatever the order: from A, B to B, A nothing
    // has changed, from A, B to A, C it has.
    view.btnDispatch.disabled = saveCard.size === this.before.size && [...saveCard].every((id) => this.before.has(id));
    view.btnDispatch.gray = !SysRef.clanBattleManager.mayEntrust;
  }

  addCard(hero: Card): void {
    const slot = this.slots.indexOf(undefined);
    if (slot < 0) {
      SendMsgTools.msgByID(FULL_TEXT);
      return;
    }
    this.slots[slot] = hero;
    this.saveCard.add(hero.OnlyID);
    this.redraw();
  }

  /** One that has fought stays, and so does one who is out with a team. */
  delCard(hero: Card): void {
    if (hero.clanWar?.resVal || hero.clanWar?.lock) return;
    // Compared by id, since the hero may come from the bench list as another object than the one
    // in the slot. The others keep their places: A, B, C without B leaves slot 1 empty, and the
    // next hero added goes there.
    this.slots = this.slots.map((one) => (one?.OnlyID === hero.OnlyID ? undefined : one));
    this.saveCard.delete(hero.OnlyID);
    this.redraw();
  }

  /** Whether he may choose now, and tells him if not. */
  isInTime(): boolean {
    const { mayEntrust } = SysRef.clanBattleManager;
    if (!mayEntrust) SendMsgTools.msgByID(NOT_NOW_TEXT);
    return mayEntrust;
  }

  private send(): void {
    if (!this.isInTime()) return;
    SysRef.clanBattleManager.order(CBOptType.ET_DISPATCH, { parm3: [...this.saveCard] });
  }
}
