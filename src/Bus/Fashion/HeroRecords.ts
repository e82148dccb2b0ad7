import type { Id } from '#src/proto';

/** The server's records for each hero. */
export class HeroRecords<HeroRecord extends { readonly hid: Id }> {
  /** The latest list from the server. */
  list: readonly HeroRecord[] = [];
  private readonly byHero = new Map<Id, HeroRecord>();

  take(list: readonly HeroRecord[]): void {
    this.list = list;
    for (const record of list) this.byHero.set(record.hid, record);
  }

  get(hid: Id): HeroRecord | undefined {
    return this.byHero.get(hid);
  }

  /** Does nothing for a hero without a record. */
  change(hid: Id | null | undefined, apply: (record: HeroRecord) => void): void {
    const record = this.byHero.get(hid ?? 0);
    if (!record) return;
    apply(record);
    this.list = [...this.byHero.values()];
  }
}
