/** A mesh, material or texture shared by several sprites. A sweep destroys it once it has no references. */
export abstract class Resource3D {
  private static readonly resources = new Set<Resource3D>();

  static get all(): ReadonlySet<Resource3D> {
    return Resource3D.resources;
  }

  /** Destroys the unlocked, unreferenced resources whose url matches. */
  static destroyUnused(matches: (url: string) => boolean): void {
    // Destroying a material releases its textures, so repeat until a pass finds nothing.
    for (let found = true; found; ) {
      found = false;
      for (const resource of Resource3D.resources) {
        if (resource.locked || resource.referenceCount > 0 || !matches(resource.url)) continue;
        resource.destroy();
        found = true;
      }
    }
  }

  /** The file that the resource came from; empty if it was created in code. */
  url = '';
  locked = false;
  private count = 0;
  private gone = false;

  constructor() {
    Resource3D.resources.add(this);
  }

  get referenceCount(): number {
    return this.count;
  }

  get destroyed(): boolean {
    return this.gone;
  }

  addReference(count = 1): void {
    this.count += count;
  }

  removeReference(count = 1): void {
    this.count -= count;
  }

  destroy(): void {
    if (this.gone) return;
    this.gone = true;
    Resource3D.resources.delete(this);
    this.release();
  }

  /** Frees the underlying resources. */
  protected abstract release(): void;
}
