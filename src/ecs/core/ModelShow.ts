import { BaseComp, type Comp, EAFCompType } from './Component';
import type { NodeComp } from './Entity';

export enum MODEL_SHOW_STATE {
  NONE,
  LOADING,
  /** The model should be shown but currently is not. */
  UN_SHOW,
  SHOWED,
}

/** An entity's model and its display state. */
export class ModelShow extends BaseComp {
  state = MODEL_SHOW_STATE.UN_SHOW;
  /** Height of the head above the feet. */
  modelHight = 1.7;
  modelRadius = 0.3;
  /** Whether the map's camera should follow this entity. */
  isCamFollow = false;
  /** Whether the camera is following it now. */
  isFollowed = false;
  /** Set when the model has changed and its node must be rebuilt. */
  modelUpdate = false;
  /** Called with the node each time the model is shown. */
  complete?: (node: NodeComp) => void;

  constructor(
    public modelId: number,
    public modelRes: string | null | undefined,
    public whiteModelRes?: string,
    public canShow = false,
  ) {
    super(EAFCompType.ModelShowComp);
  }
}

/** An effect at a point of the model. */
export interface BindEffect {
  nodeName: string;
  efName: string;
  /** 1 for a bone, 0 for a helper node. */
  isBNode: number;
  cacheKey?: string;
}

/** Another model at a point of the model. */
export interface ExtModel {
  modelUrl: string;
  nodeName: string;
  isBNode: number;
  xyz?: readonly number[];
  cacheKey?: string;
}

/** An entity's attached effects and models by key: pending, attached and to be removed. */
export interface ExternalD3Show extends Comp {
  extShowID: number;
  needAddBindEfMap: Map<string, BindEffect>;
  addedBindEfCfgMap: Map<string, BindEffect>;
  needRemoveBindEfCfgs: BindEffect[];
  needAddExtModelMap: Map<string, ExtModel>;
  addedExtModelCfgMap: Map<string, ExtModel>;
  needRemoveExtModelCfgs: ExtModel[];
}

export interface MountShow extends Comp {
  needRide: boolean;
  needUnRide: boolean;
  isRided: boolean;
  mountModelRes: string;
  rideMountIdleAnim: string;
  rideMountRunAnim: string;
}

export interface PetShow extends Comp {
  needFollow: boolean;
  needUnFollow: boolean;
  isFollowed: boolean;
  petModelRes: string;
  followOffset?: readonly number[];
}

export interface FootShow extends Comp {
  /** The footprint effect, or undefined for no footprints. */
  modelRes?: string;
  /** Position of the last footprint. Both coordinates are 0 if there is none. */
  transx?: number;
  transy?: number;
}
