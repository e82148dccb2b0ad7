import { type ServerRecord, ServerStatus } from './ServerRecord';

/** Page number of the recent servers. */
export const RECENT = -1;

export interface ServerGroupItem {
  /** Page number starting at 1, or `RECENT`. */
  readonly page: number;
  readonly name: string;
}

export interface ServerHistory {
  readonly servers: readonly ServerRecord[];
  /** Number of servers on all pages. */
  readonly total: number;
  /** Number of servers per page. */
  readonly limit: number;
  /** Whether these are servers that the player has played on. */
  readonly hasHist: boolean;
}

/** The servers known so far, and the one that the player has chosen. */
export class LoginCache {
  private readonly pages = new Map<number, readonly ServerRecord[]>();
  private recent: readonly ServerRecord[] = [];
  /** Ids of the servers on which the account has a role. */
  private played: readonly number[] = [];
  private groups: readonly ServerGroupItem[] = [];
  private chosen: ServerRecord | undefined;

  get serverListHist(): readonly ServerRecord[] {
    return this.recent;
  }

  /** The groups in display order. Every change produces a new array. */
  get groupList(): readonly ServerGroupItem[] {
    return this.groups;
  }

  get selected(): ServerRecord | undefined {
    return this.chosen;
  }

  get isSevOpen(): boolean {
    return this.chosen !== undefined && ServerStatus.isOpen(this.chosen.status);
  }

  hasRoleOn({ id }: ServerRecord): boolean {
    return this.played.includes(id);
  }

  getServerList(page: number): readonly ServerRecord[] | undefined {
    return this.pages.get(page);
  }

  updateSelect(server: ServerRecord): void {
    this.chosen = server;
  }

  updateHistServerList({ servers, total, limit, hasHist }: ServerHistory): void {
    if (hasHist) this.recent = servers;
    this.played = hasHist ? servers.map(({ id }) => id) : [];
    this.chosen = servers[0];
    const pageCount = limit >= 1 ? Math.ceil(total / limit) : 0;
    const pages = Array.from({ length: pageCount }, (_, i) => ({
      page: i + 1,
      name: `${i * limit + 1}-${(i + 1) * limit}服`,
    }));
    this.groups = this.recent.length > 0 ? [{ page: RECENT, name: '最近登录' }, ...pages] : pages;
  }

  /** Stores a page of servers. If there are no recent servers, this page is also used as the recent list. */
  updateServerList(page: number, servers: readonly ServerRecord[]): void {
    const sorted = [...servers].sort((a, b) => b.sorting - a.sorting);
    const renewed = (old: ServerRecord): ServerRecord => ({
      ...old,
      status: sorted.find(({ id }) => id === old.id)?.status ?? old.status,
    });
    this.pages.set(page, sorted);
    this.chosen = this.chosen ? renewed(this.chosen) : sorted[0];
    if (this.recent.length > 0) {
      this.recent = this.recent.map(renewed);
    } else if (sorted.length > 0) {
      this.recent = sorted;
      this.groups = [...this.groups, { page: RECENT, name: `1-${sorted.length}服` }];
    }
  }
}
