/*
 * Shows a list of bosses that opens details below the chosen row, and next to it a life bar with a
 * button for a hit and one for healing. The two halves are independent. Choosing a row runs
 * judgeFunc, which fills the details for that index; the buttons go through setLife(), which keeps
 * the number, the bar and the text in step.
 */
import { ResConfig } from '#src/config/ResConfig';
import { EngineUtil, LabelType, LayerType, UIPanel } from '#src/ui';
import { testMutiUIviewUI } from '#src/ui/scenes/TestViews/testMutiUIviewUI';

const { atlas } = ResConfig.engineUIRes;

const bars = ['red', 'amber', 'green', 'blue'].map((color) => `uiRes/common1/bar_${color}.png`);
const BARS = 8;

const head = (name: string) => `uiRes/headicon/head_${name}.png`;
const bosses = [
  { name: '辐射虫王', des: '等级 45 · 弱点：火焰', state: '可挑战', icon: head('mon_fushechong') },
  { name: '血藤母体', des: '等级 52 · 弱点：冰冻', state: '可挑战', icon: head('mon_tengyao') },
  { name: '铁臂守卫', des: '等级 60 · 弱点：电击', state: '03:25', icon: head('zhanshi') },
  { name: '深海触手', des: '等级 66 · 弱点：火焰', state: '12:08', icon: head('kongzhi') },
  { name: '暗影刺客', des: '等级 72 · 弱点：范围伤害', state: '未开启', icon: head('cike') },
  { name: '失控拳手', des: '等级 78 · 弱点：远程', state: '未开启', icon: head('quanshou') },
  { name: '蜂群女王', des: '等级 85 · 弱点：火焰', state: '未开启', icon: head('zhaohuanshi') },
];

const items = ['jiyinsuipian', 'hongbaoshi', 'yaoji', 'nengliangsuipian', 'yujin'];
const qualities = ['white', 'blue', 'purple', 'orange', 'red'];

/** A list with details below the chosen row, and a boss's hit points. */
export class ListPage extends UIPanel<testMutiUIviewUI> {
  static readonly _name = 'ListPage';
  static readonly ress = ['Scenes/TestViews/testMutiUIview.scene', atlas.common1, atlas.headicon];

  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;
  /**
   * A share from 0 to 1, where 1 is full life.
   */
  private life = 1;

  override afterInit(): void {
    this.ui = new testMutiUIviewUI();
    const { bar, hit, heal, details } = this.ui;
    const list = this.ui.bosses;
    bar.init(1, bars, BARS);
    bar.setTweenParam(800);
    // The first hit leaves 0.93, shown as 93% and ×8, since 7.44 bars are rounded up.
    EngineUtil.bindClickEvent(hit, () => this.setLife(this.life - 0.07));
    EngineUtil.bindClickEvent(heal, () => this.setLife(1));
    this.setLife(1);

    // The details are part of the scene file. They leave their place there because the list gets
    // them as its combox below.
    details.removeSelf();
    list.selectEnable = true;
    list.judgeFunc = (index) => {
      this.fillDetails(index);
      return true;
    };
    list.combox = details;
    list.array = bosses;
  }

  private setLife(life: number): void {
    // Hits would otherwise take the life below zero. There is no upper limit, as both buttons and
    // the first call pass at most 1.
    this.life = Math.max(0, life);
    this.ui.bar.setPer(this.life);
    this.ui.hp.text = `辐射虫王  ${Math.round(this.life * 100)}%  ×${Math.ceil(this.life * BARS)}`;
  }

  private fillDetails(index: number): void {
    const boss = bosses[index];
    // An index without a boss, such as -1, leaves the details as they were.
    if (!boss) return;
    this.ui.detailText.text = `击败${boss.name}有机会获得：`;
    // The index shifts the qualities and scales the numbers, so that rows differ. For index 1 the
    // first drop is blue with 3 pieces, and the last wraps round to white with 15.
    this.ui.drops.array = items.map((name, i) => ({
      icon: `uiRes/headicon/item_${name}.png`,
      frame: `uiRes/headicon/ty_quality_${qualities[(i + index) % qualities.length]}.png`,
      num: String((i + 1) * (index + 2)),
    }));
  }
}
