import { type ColliderShape, SimpleCollider } from '#d3';
import { ROLE_TYPE, type RoleInfoComp } from '../core';
import { EMapCollider } from '../EMapCollider';
import type { LECSNode } from '../LECSNode';

const { no, npc, player, boss, playerTitle, all } = EMapCollider;
/** A separate layer keeps the tap colliders apart from the ground. */
const TAP_LAYER = 10;

const person: ColliderShape = { type: 'BoxColliderShape', center: [0, 1, 0], size: [0.4, 1.4, 0.4] };
const beast: ColliderShape = { type: 'BoxColliderShape', center: [0, 0.8, 0], size: [0.8, 0.8, 0.8] };
const giant: ColliderShape = { type: 'BoxColliderShape', center: [0, 0, 0], size: [1, 4, 1] };

/** Tap colliders by the `monstertype` of the entity's row. */
const bodies: Readonly<Record<number, { bit: EMapCollider; shape: ColliderShape }>> = {
  1: { bit: boss, shape: beast },
  3: { bit: boss, shape: giant },
  4: { bit: npc, shape: person },
};

const tappable: Partial<Record<ROLE_TYPE, number>> = {
  [ROLE_TYPE.PLAYER]: player | playerTitle,
  [ROLE_TYPE.NPC]: npc,
  [ROLE_TYPE.MONSTER]: boss,
};

/** Tracks which roles can be tapped on this map, and gives their models colliders. */
export class TapBodies {
  private bits: number = no;

  reset(): void {
    this.bits = no;
  }

  enable(bits: number): void {
    this.bits = bits;
  }

  isTappable(roleType: ROLE_TYPE): boolean {
    return this.bits === all || (this.bits & (tappable[roleType] ?? no)) !== 0;
  }

  /** A pooled model keeps the collider of an earlier map, and uses it only where the role can be tapped. */
  addTo({ sp }: LECSNode, role: RoleInfoComp): void {
    const body = bodyOf(role);
    const isTappable = body !== undefined && (this.bits & body.bit) !== 0;
    const known = sp.getComponent(SimpleCollider);
    if (known) known.enabled = isTappable;
    if (known || this.bits === no) return;
    sp.layer = TAP_LAYER;
    if (isTappable) sp.addComponent(SimpleCollider, { shapes: [body.shape] });
  }
}

function bodyOf({ roleType, info: { npcId } }: RoleInfoComp) {
  if (roleType === ROLE_TYPE.PLAYER) return { bit: player, shape: person };
  const kind = npcId ? m.st.getMonster(npcId)?.monstertype : undefined;
  return kind === undefined ? undefined : bodies[kind];
}
