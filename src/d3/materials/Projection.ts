import { Camera3D, Component3D, RenderTexture } from '#d3';

/** The layer for models that projections should see. */
const modelLayer = 8;
const size = 1024;

/** Renders the models with the camera in the sprite's first child, and shows the result on its second child. */
export class Projection extends Component3D {
  private picture: RenderTexture | undefined;

  override onAwake(): void {
    const camera = this.owner.getChildAt(0);
    if (!(camera instanceof Camera3D)) return;
    this.picture = new RenderTexture(size, size);
    camera.renderTarget = this.picture;
    camera.removeAllLayers();
    camera.addLayer(modelLayer);
    camera.renderingOrder = -1;
    const material = this.owner.getChildAt(1)?.renderer?.material;
    if (material) Reflect.set(material, '_MainTex', this.picture);
  }

  override onDestroy(): void {
    this.picture?.destroy();
  }
}
