import { BaseComp, type Comp, EAFCompType } from './Component';
import type { NodeComp } from './Entity';

export enum MODEL_SHOW_STATE {
  NONE,
  LOADING,
  /** Wanted, but not there yet or no longer. */
  UN_SHOW,
  SHOWED,
}

/** Which model a figure shows, and how far its showing has got. */
export class ModelShow extends BaseComp {
  state = MODEL_SHOW_STATE.UN_SHOW;
  /** Height of the head above the feet. */
  modelHight = 1.7;
  modelRadius = 0.3;
  /** The map's camera is to follow this figure. */
  isCamFollow = false;
  /** The map's camera follows it now. */
  isFollowed = false;
  /** The model changed: its node has to be made anew. */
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
  /** 1 a bone, 0 a help node. */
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

/** Effects and models attached to a figure: those to come, those there and those to go, by their key. */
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
  /** The footprint's effect; none leaves no prints. */
  modelRes?: string;
  /** Where the last print was left, both 0 for none. */
  transx?: number;
  transy?: number;
}
