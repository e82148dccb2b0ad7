/*
 * Lists the servers by group and stores the one the player picks in the login module. Selecting a
 * group shows the recent servers from the cache or requests the group's page, and selecting a row
 * closes the popup. The groups come from the login cache through onUpdateUI, and opening the popup
 * repeats requests whose results are still lacking.
 */
import { type List, NodeEvent } from '#engine';
import { LayerType } from '#src/ui/layers/LayerType';
import { ServerListUI } from '#src/ui/scenes/login/ServerListUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import { RECENT, type ServerGroupItem } from './LoginCache';
import { type ServerRecord, ServerStatus, ServerStatusStrs } from './ServerRecord';

/** A row of the server list. Its fields fill the cell's children of the same name. */
interface ServerRow {
  readonly server: ServerRecord;
  readonly svrName: string;
  readonly svrState: string;
  readonly clip_state: number;
  readonly roleName: '';
}

const rowOf = (server: ServerRecord): ServerRow => ({
  server,
  svrName: server.name,
  svrState: ServerStatusStrs[server.status] ?? '',
  clip_state: ServerStatus.getEStatus(server.status),
  roleName: '',
});

/** The popup that lists all servers in groups. */
export class ServerListUIView extends UIPanel<ServerListUI> {
  static readonly _name = 'ServerListUIView';

  override layerType = LayerType.PageLayer;

  private groups: readonly ServerGroupItem[] = [];

  override afterInit(): void {
    this.ui = new ServerListUI();
    const { list_group, list_server, btn_close } = this.ui;
    for (const list of [list_group, list_server]) {
      list.vScrollBarSkin = '';
      list.selectEnable = true;
    }
    list_group.selectHandler = (index: number) => this.showGroup(this.groups[index]);
    list_server.selectHandler = (index: number) => this.choose(index);
    btn_close.on(NodeEvent.CLICK, this, this.close);
  }

  override afterShow(): void {
    // Read before the update, because onUpdateUI selects the first group when groups arrive, which
    // already loads its servers.
    const isNew = this.groups.length === 0;
    this.onUpdateUI();
    // Earlier requests may have failed.
    if (this.groups.length === 0) m.login.reqHistServerList();
    else if (!isNew && this.ui.list_server.array.length === 0) this.showGroup(this.chosenGroup);
  }

  override onUpdateUI(): void {
    const { groupList } = m.login.cache;
    // Compares by identity, so a changed group list is noticed only if it is a new array.
    if (groupList === this.groups) return;
    const { list_group } = this.ui;
    const isFirst = this.groups.length === 0;
    // Must precede the selection below, whose handler looks the group up in `groups`.
    this.groups = groupList;
    list_group.array = groupList.map(({ name }) => ({ svrName: name }));
    // Later updates keep the player's choice of group.
    if (isFirst && groupList.length > 0) list_group.selectedIndex = 0;
  }

  override onClickMask(): void {
    this.close();
  }

  close(): void {
    this.onHide();
  }

  private get chosenGroup(): ServerGroupItem | undefined {
    return this.groups[this.ui.list_group.selectedIndex];
  }

  private showGroup(group: ServerGroupItem | undefined): void {
    if (!group || !this.isShow()) return;
    const { cache, proxy } = m.login;
    if (group.page === RECENT) {
      this.showServers(cache.serverListHist);
      return;
    }
    // Removes the previous group's rows while the page loads. If the request fails they stay
    // empty, which afterShow takes as the sign to ask again.
    this.showServers([]);
    proxy.reqServerList(group.page, () => {
      this.onUpdateUI();
      // The player may have switched to another group before the reply arrives.
      if (this.chosenGroup?.page === group.page) this.showServers(cache.getServerList(group.page) ?? []);
    });
  }

  private showServers(servers: readonly ServerRecord[]): void {
    const list: List = this.ui.list_server;
    // Clears the old choice, so that the same index can be chosen again. At -1 `choose` finds no
    // row and does nothing.
    list.selectedIndex = -1;
    list.array = servers.map(rowOf);
  }

  private choose(index: number): void {
    const row = this.ui.list_server.array[index] as ServerRow | undefined;
    if (!row || !this.isShow()) return;
    m.login.selectServer(row.server);
    this.close();
  }
}
