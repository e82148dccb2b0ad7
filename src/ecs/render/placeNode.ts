import { type Sprite3D, Vector3 } from '#d3';
import { MapUtitl } from '#src/map/MapUtitl';
import type { TransformComp } from '../core';
import type { LECSNode } from '../LECSNode';

/** Smaller moves and turns are ignored. */
const LEAST_MOVE = 0.002;
const LEAST_TURN = 0.05;

const place = new Vector3();
const back = new Vector3();

/**
 * Moves the model to its entity's position, on the ground unless it is jumping. `isFresh` means the model was just
 * taken from the pool.
 */
export function placeNode({ sp }: LECSNode, transform: TransformComp, isFresh = false): void {
  const { x, y, isJump, rotation } = transform;
  const at = sp.transform.getPosition(place);
  const isAway = differs(at.x, x) || differs(at.z, y) || (isJump && differs(at.y, transform.height));
  if (isFresh || isAway) {
    if (!isJump) transform.height = groundHeight(transform) ?? transform.height;
    sp.transform.setPosition(x, transform.height, y);
  }
  if (Math.abs(Math.sin(((yawOf(sp) - rotation) * Math.PI) / 360)) > (LEAST_TURN * Math.PI) / 360) {
    sp.transform.setLocalEuler(0, rotation, 0);
  }
}

const differs = (a: number, b: number): boolean => Math.abs(a - b) >= LEAST_MOVE;

/** Returns the rotation about the vertical axis in degrees. */
function yawOf({ transform }: Sprite3D): number {
  const { x, z } = transform.getForward(back);
  return (Math.atan2(-x, -z) * 180) / Math.PI;
}

function groundHeight(point: TransformComp): number | undefined {
  const scene = m.ecsCtrl.getCurScene()?.getD3Scene();
  return scene ? (MapUtitl.ins.getHeight(m.ecsCtrl.curMapId, scene, point) ?? undefined) : undefined;
}
