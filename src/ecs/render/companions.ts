/*
 * Carries out on a model's node what the attachment, mount and pet components request. A request
 * is a list, a map or a flag that is emptied once served, so a frame without requests changes
 * little. Removals come before additions, so a swap within one frame ends with the new item in
 * place.
 */
import {
  AnimComp,
  bindEffectsOf,
  type ExternalD3Show,
  extModelsOf,
  type MountShow,
  type PetShow,
  type RoleInfoComp,
} from '../core';
import type { LECSNode } from '../LECSNode';

// Adds and removes the attachments that other code has requested. The functions below do the same for mount and pet.

export function updateAttachments(node: LECSNode, show: ExternalD3Show): void {
  if (show.needRemoveBindEfCfgs.length + show.needAddBindEfMap.size > 0) {
    exchange(node, bindEffectsOf(show), (effect) => node.playModelEf(effect));
  }
  if (show.needRemoveExtModelCfgs.length + show.needAddExtModelMap.size > 0) {
    exchange(node, extModelsOf(show), (model) => node.addExtModel(model));
  }
}

function exchange<Spec extends { cacheKey?: string }>(
  node: LECSNode,
  { waiting, attached, leaving }: { waiting: Map<string, Spec>; attached: Map<string, Spec>; leaving: Spec[] },
  add: (spec: Spec) => void,
): void {
  // `splice(0)` empties the shared list while handing over its items. Removing first matters when
  // an old and a new item have the same key, as the new one could otherwise be taken off again.
  for (const { cacheKey } of leaving.splice(0)) if (cacheKey) node.removeExtD3(cacheKey);
  for (const [key, spec] of waiting) {
    attached.set(key, spec);
    add(spec);
  }
  waiting.clear();
}

export function updateMount(node: LECSNode, mount: MountShow, anim: AnimComp | undefined): void {
  if (mount.needUnRide) {
    unmount(node, mount);
    if (anim) takePose(anim);
  }
  if (mount.needRide) {
    mount.needRide = false;
    node.setMount(mount.mountModelRes);
    mount.isRided = true;
    if (anim) takePose(anim);
  }
}

/**
 * `dismiss` calls this even if nobody is riding, so `unRideMount` also runs on nodes without a
 * mount.
 */
function unmount(node: LECSNode, mount: MountShow): void {
  mount.needUnRide = false;
  node.unRideMount();
  mount.isRided = false;
}

/** Restarts the current animation, because riders have their own poses. */
function takePose(anim: AnimComp): void {
  // Only 'run' and 'freeidle' have riding versions in `playMount`, so a figure last seen in 'idle'
  // asks for 'freeidle'.
  const goingOn = anim.lastAnimName === 'run' ? 'run' : 'freeidle';
  AnimComp.setAnimType(anim, anim.animName || goingOn, false, undefined, true);
}

export function updatePet(node: LECSNode, pet: PetShow, seconds: number): void {
  if (pet.needUnFollow) dismissPet(node, pet);
  if (pet.needFollow) {
    pet.needFollow = false;
    node.setPetFollow(pet.petModelRes, pet.followOffset);
    pet.isFollowed = true;
  }
  // Also runs in the frame in which following starts.
  if (pet.isFollowed) node.updatePetFollow(seconds);
}

function dismissPet(node: LECSNode, pet: PetShow): void {
  pet.needUnFollow = false;
  pet.isFollowed = false;
  node.unSetPetFollow();
}

interface Companions {
  readonly mount: MountShow | undefined;
  readonly pet: PetShow | undefined;
  readonly role: RoleInfoComp | undefined;
}

/** Called when the model returns to its pool. With `keep`, mount and pet move to the next model. */
export function dismiss(node: LECSNode, { mount, pet, role }: Companions, keep: boolean): void {
  // Drops a ride that is still waiting. With `keep`, the flag on the role asks for the mount
  // again.
  if (mount) {
    mount.needRide = false;
    unmount(node, mount);
    if (keep && role) role.info.needUpdateMount = true;
  }
  if (pet) {
    pet.needFollow = false;
    dismissPet(node, pet);
    if (keep && role) role.info.needUpdatePet = true;
  }
}
