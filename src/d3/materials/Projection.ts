import { Camera3D, Component3D, RenderTexture } from '#d3';

/** The layer on which models are put to be seen by projections. */
const modelLayer = 8;
const size = 1024;

/** Shows on its sprite's second child what the camera that is the first one sees of the models. */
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
