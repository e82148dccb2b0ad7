/*
 * Fills a gallery page with lists, a frame animation, a rich text with a link and a 3D model. The
 * constants above the class supply the sample data, and afterInit hands them to the view's
 * controls. The model takes a way of its own: portrait() builds a small scene whose camera draws
 * into a texture, and the view shows that.
 */
import { loader } from '#assets';
import { Camera3D, type Prefab3D, RenderTexture, Scene3D, Vector3, View3D } from '#d3';
import { NodeEvent } from '#engine';
import { ResConfig } from '#src/config/ResConfig';
import { LabelType, LayerType, Toast, UIPanel } from '#src/ui';
import { TestViewUI } from '#src/ui/scenes/Test/TestViewUI';

const { atlas } = ResConfig.engineUIRes;
const MODEL = 'd3Res/d3Models/nvqiang.lh';
const EFFECT = 'AnimRes/uiAnimRes/ue/flame.atlas';
const fonts = ['power', 'exppool', 'exppool1', 'ori_bmf'].map((name) => `uiRes/bmfonts/${name}.fnt`);

const qualities = ['white', 'blue', 'purple', 'orange', 'red'];
/**
 * The index pairs each item with a quality, so both lists need the same length. The numbers run
 * from 12 to 60.
 */
const items = ['jiyinsuipian', 'hongbaoshi', 'yaoji', 'nengliangsuipian', 'yujin'].map((name, i) => ({
  icon: `uiRes/headicon/item_${name}.png`,
  frame: `uiRes/headicon/ty_quality_${qualities[i]}.png`,
  num: String((i + 1) * 12),
}));
const attributes = ['生命', '攻击', '防御', '命中', '闪避', '暴击', '韧性', '穿透', '格挡', '速度'];
const chapters = ['荒原', '工厂', '丛林', '竞技场', '研究所', '地下城', '海岸', '雪山'];

/** The engine's own controls, without a script of the game. */
export class ControlPage extends UIPanel<TestViewUI> {
  static readonly _name = 'ControlPage';
  static readonly ress = [
    'Scenes/Test/TestView.scene',
    atlas.common1,
    atlas.headicon,
    'res/atlas/uiRes/loginPre.atlas',
    MODEL,
    ...fonts,
  ];

  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new TestViewUI();
    const { ui } = this;
    ui.items.array = items;
    ui.rows.array = attributes.map((name, i) => ({ name, value: (i + 1) * 128 }));
    ui.chapters.array = chapters.map((name) => ({ name }));
    ui.chapters.selectedIndex = 0;
    // This atlas is not among ress, so it is loaded here and the animation starts in the callback.
    ui.animation.loadAtlas(EFFECT, () => ui.animation.play());
    ui.model.view = portrait();
    ui.rich.on(NodeEvent.LINK, null, () => Toast.Show('基因碎片'));
  }
}

/** A model that a separate camera renders into a texture. */
function portrait(): View3D {
  const scene = new Scene3D('portrait');
  // The prefab is taken from the loader without waiting, which is why MODEL has to be in ress. The
  // clone leaves the loaded original as it is.
  const figure = scene.addChild(loader.get<Prefab3D>(MODEL)!.clone());
  figure.transform.setLocalEuler(0, 20, 0);
  const camera = scene.addChild(new Camera3D());
  // At 30 degrees and a distance of 3.9 the camera sees about 2.1 units around height 1, roughly
  // from the floor to 2.
  camera.fieldOfView = 30;
  camera.transform.setPosition(0, 1.1, 3.9);
  camera.transform.lookAt(new Vector3(0, 1, 0));
  // Camera and view must share this one texture, or the view would not show what the camera draws.
  camera.renderTarget = new RenderTexture(624, 624);
  return new View3D(scene, camera.renderTarget);
}
