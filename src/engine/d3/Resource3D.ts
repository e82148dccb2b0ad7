/** A mesh, material or texture that several sprites share. It goes when nobody refers to it and a sweep finds it. */
export abstract class Resource3D {
  private static readonly resources = new Set<Resource3D>();

  static get all(): ReadonlySet<Resource3D> {
    return Resource3D.resources;
  }

  /** Destroys what is not locked, not referred to, and whose url matches. */
  static destroyUnused(matches: (url: string) => boolean): void {
    // A material that goes lets go of its textures: those are found on the same way if they were made before it.
    for (let found = true; found; ) {
      found = false;
      for (const resource of Resource3D.resources) {
        if (resource.locked || resource.referenceCount > 0 || !matches(resource.url)) continue;
        resource.destroy();
        found = true;
      }
    }
  }

  /** The file that it came with; blank for what code makes. */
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

  /** Frees what it holds. */
  protected abstract release(): void;
}
