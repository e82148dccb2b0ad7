/*
 * Ties the general layer manager to the stage. After the start it creates one `LLayer` for each
 * number in the given enum, lowest first, so higher values lie on top. Before that the map is
 * empty, and adding a node only logs an error.
 */
import { type DisplayNode, stage } from '#engine';
import type { EGFApp } from '#src/framework/app/EGFApp';
import { type LayerEnum, LayerMgr } from './LayerMgr';
import { LLayer } from './LLayer';

declare global {
  interface Modules {
    gLayerMgr: GLayerMgr;
  }
}

/** The stage's layers. `LayerType` is passed as the module's argument. */
export class GLayerMgr extends LayerMgr {
  static override readonly _name = 'gLayerMgr';

  constructor(
    app: EGFApp | undefined,
    private readonly layerTypeEnum: LayerEnum,
  ) {
    super(app);
  }

  override afterStart(): void {
    this.init(stage, this.layerTypeEnum, LLayer);
  }

  addToLayerByType(node: DisplayNode, type: number): void {
    this.addNodeToLayer(node, type);
  }

  toHorizontalScreenMode(): void {
    stage.screenMode = 'horizontal';
    stage.refresh();
  }

  toVerticalScreenMode(): void {
    stage.screenMode = 'vertical';
    stage.refresh();
  }
}
