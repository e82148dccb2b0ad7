import { EAFCompType, type Entity, type ModelShow } from '../core';

/** Keeps the models of summons loaded until their fight ends, because they come back every few waves. */
export class SummonModels {
  private readonly urls = new Set<string>();

  keep(entity: Entity, { modelRes }: ModelShow): void {
    if (!modelRes || !entity[EAFCompType.Fighter]?.isSummonMonster || this.urls.has(modelRes)) return;
    this.urls.add(modelRes);
    m.resMgr.retainRes(modelRes);
  }

  release(): void {
    for (const url of this.urls) m.resMgr.releaseRes(url);
    this.urls.clear();
  }
}
