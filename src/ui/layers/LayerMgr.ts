import type { DisplayNode } from '#engine';
import { Module } from '#src/framework/app/Module';
import { LayerDepend } from './LayerType';
import type { LLayer } from './LLayer';

/** A numeric enum: names by value and values by name. */
export type LayerEnum = Readonly<Record<string, string | number>>;
export type LayerClass = new (name: string, type: number, mgr: LayerMgr) => LLayer;

/** Creates a layer for each enum value, in ascending order, and adds nodes to the layers. */
export class LayerMgr extends Module {
  readonly layerMap = new Map<number, LLayer>();
  root: DisplayNode | null = null;
  private layerEnum: LayerEnum = {};

  /** `classMap` overrides `defaultType` for individual layers. */
  init(
    root: DisplayNode,
    layerEnum: LayerEnum,
    defaultType: LayerClass,
    classMap: Readonly<Record<string, LayerClass>> = {},
  ): void {
    this.root = root;
    this.layerEnum = layerEnum;
    const types = Object.values(layerEnum).filter((value) => typeof value === 'number');
    for (const type of types.sort((a, b) => a - b)) {
      const name = this.nameOf(type);
      this.addLayer(new (classMap[name] ?? defaultType)(name, type, this));
    }
  }

  addLayer(layer: LLayer): void {
    const { layerType, layerName } = layer;
    if (this.layerMap.has(layerType)) {
      ELog.e(`【层级管理器】重复添加层级 type:${layerType},name:${layerName}`);
      return;
    }
    this.layerMap.set(layerType, layer);
    if (this.root) layer.onAdd(this.root);
  }

  getLayerByType(type: number): LLayer | undefined {
    const layer = this.layerMap.get(type);
    if (!layer) ELog.e(`【层级管理器】没有这个层级:${this.nameOf(type)},${type}`);
    return layer;
  }

  /** Adds the node on top of the layer. An exclusive view replaces the layer's content. */
  addNodeToLayer(node: DisplayNode, type: number): void {
    const layer = this.getLayerByType(type);
    if (!layer) return;
    this.layerDepend(node, type);
    layer.onNodeAdd(node);
  }

  /** Clears the layer if both the layer and the node's view are exclusive. */
  layerDepend(node: DisplayNode, type: number): void {
    const depend = node.uuipanel?.layerDepend ?? LayerDepend.none;
    if (type & LayerDepend.mutex && depend & LayerDepend.mutex) this.removeAllNode(type);
  }

  removeAllNode(type: number): void {
    this.removeAllNodeByLayer(this.getLayerByType(type));
  }

  removeAllNodeByLayer(layer: LLayer | undefined): void {
    layer?.removeAll();
  }

  hideLayer(type: number): void {
    this.getLayerByType(type)?.onHide();
  }

  showLayer(type: number): void {
    this.getLayerByType(type)?.onShow();
  }

  private nameOf(type: number): string {
    return String(this.layerEnum[type] ?? '');
  }
}

/** Returns a function that moves a node into `parent` with a given `zOrder`. */
export const createLayerAddFunc =
  (parent: DisplayNode) =>
  (node: DisplayNode, zOrder: number): void => {
    node.removeSelf();
    node.zOrder = zOrder;
    parent.addChild(node);
  };
