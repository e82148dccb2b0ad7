import { BaseShowScene } from '#src/d3/scene/BaseShowScene';

/** The scene of a story. */
export class PreviewScene extends BaseShowScene {
  static override readonly sceneType = 'PreviewScene';
}
