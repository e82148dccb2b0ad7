import type { Box3 } from '#d3';
import { addCompTo } from '../D3Util';
import { AnimModelCtrl } from './AnimModelCtrl';
import { PetFollowScript } from './PetFollowScript';
import { takeSprite } from './takeSprite';

export { AnimType, HeroBodyHelpPointType } from './modelSpecs';

const SEAT = 'Point Ass';
/** Height above the ground, so that hooves and wheels don't sink in. */
const MOUNT_HEIGHT = 0.05;

/** The model of a hero, monster or NPC on the maps. It can ride a mount and be followed by a pet. */
export class HeroModelCtrl extends AnimModelCtrl {
  /** The mount that is loading. Only the latest request counts. */
  private pendingMount: string | null = null;
  private pendingPet: string | null = null;
  private pet: AnimModelCtrl | null = null;
  private petScript: PetFollowScript | null = null;

  get isRide(): boolean {
    return !!(this.containerModel || this.pendingMount);
  }

  /** Returns the bounds of the body, without attachments. */
  getBounds(): Box3 | undefined {
    return this.parts().find(({ renderer }) => renderer?.skinned)?.renderer?.bounds;
  }

  // ── Mount ──

  setMount(url: string): void {
    this.pendingMount = null;
    if (this.containerModel?.poolSign === url) return;
    this.pendingMount = url;
    takeSprite(
      url,
      AnimModelCtrl,
      (mount) => this.ride(mount),
      () => this.pendingMount === url,
    );
  }

  unRideMount(): void {
    this.pendingMount = null;
    const mount = this.containerModel;
    this.unBindToModel();
    mount?.remove();
  }

  playMountAnim(name: string): void {
    this.containerModel?.playAnim(name);
  }

  private ride(mount: AnimModelCtrl | undefined): void {
    this.unRideMount();
    if (!mount) return;
    this.bindToModel(mount, SEAT);
    mount.setLocalPos(0, MOUNT_HEIGHT, 0);
    mount.setLayer();
  }

  // ── Pet ──

  setPetFollow(url: string, offset?: readonly number[]): void {
    this.pendingPet = null;
    if (this.pet?.poolSign === url) return;
    this.pendingPet = url;
    takeSprite(
      url,
      AnimModelCtrl,
      (pet) => this.lead(pet, offset),
      () => this.pendingPet === url,
    );
  }

  unSetPetFollow(): void {
    this.pendingPet = null;
    this.petScript?.unFollowSp(this.sp);
    this.pet?.remove();
    this.pet = null;
    this.petScript = null;
  }

  /** Called every frame with the elapsed seconds. */
  updatePetFollow(seconds: number): void {
    this.petScript?.updatePet(seconds);
  }

  private lead(pet: AnimModelCtrl | undefined, offset?: readonly number[]): void {
    this.unSetPetFollow();
    if (!pet) return;
    this.pet = pet;
    this.petScript = addCompTo(pet.sp, PetFollowScript);
    this.petScript.setFollowSp(this.sp);
    this.petScript.setFollowOffset(offset);
    pet.add(this.scene);
  }

  // ── Pool ──

  /** The pet is not freed here, because its owner has already released it. */
  override onFree(): void {
    this.unRideMount();
    this.pendingPet = null;
    super.onFree();
    this.clearExtD3s();
  }

  override onKill(): void {
    this.clearExtD3s();
    super.onKill();
  }
}
