import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { haoyou1UI } from '#ui/haoyou1UI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { FriendCmd, FriendLimit, RelationType } from './FriendCmd.ts';
import type { Relation } from './RelationCell.ts';

const Text = { NO_NAME: 413, FRIENDS: 414 };

/** Finding friends: by name, or among those whom the server suggests. */
export class FriendAddPanel extends ManagerBase<haoyou1UI> {
  /** Unknown until they have come. */
  private suggested?: readonly Relation[];
  /** Shown in place of the suggestions, until the window is opened again. */
  private hits?: readonly Relation[];

  constructor() {
    super(haoyou1UI, { atlas: 'haoyou.json', free: true });
  }

  showSuggestions(people: readonly Relation[]): void {
    this.suggested = people;
    this.redraw();
  }

  showSearchPanel(hits: readonly Relation[]): void {
    this.hits = hits.map((hit) => ({ ...hit, isSearch: true }));
    this.redraw();
  }

  override initPanel(): void {
    const { view } = this;
    view.btnAdd.on('tap', this, this.search);
    view.inputName.on('enter', this, this.search);
    view.btnAddAllRec.on('tap', this, this.addAll);
  }

  override preOpen(): void {
    this.hits = undefined;
    this.view.inputName.text = '';
  }

  override draw(): void {
    const { view } = this;
    const known = this.hits ?? this.suggested;
    const people = known ?? [];
    const friends = SysRef.friendManager.friend.length;
    view.listRecFriends.array = people;
    view.labNoRecTip.visible = known?.length === 0;
    // it adds those who were suggested, so it has no place under the hits of a search
    view.btnAddAllRec.visible = !this.hits && people.length > 0;
    view.btnAddAllRec.gray = !people.some(({ dwOnlyId }) => SysRef.friendManager.mayBefriend(dwOnlyId));
    view.labFriendNum1.text = `${StrTools.toStr(Text.FRIENDS)}${friends}/${this.getGpV(FriendLimit.FRIENDS)}`;
  }

  private search(): void {
    const { inputName } = this.view;
    const szName = inputName.text.trim();
    // a phone's keyboard would cover the hits
    inputName.blur();
    if (szName) this.request(FriendCmd.REQ_SEARCH_AND_ADD, { szName }, [FriendCmd.RET_SEARCH, FriendCmd.RESULT]);
    else SendMsgTools.msgByID(Text.NO_NAME);
  }

  add({ isSearch, szName, dwOnlyId }: Relation): void {
    if (isSearch) {
      SysRef.friendManager.addRelationReq(RelationType.FRIEND, szName, dwOnlyId);
      this.closeMe();
    } else SysRef.friendManager.addFriendFromRec(dwOnlyId);
  }

  private addAll(): void {
    SysRef.friendManager.addFriendFromRec();
    this.closeMe();
  }
}
