/*
 * Places samples of the controls in one scrolling panel, grouped under headings. Positions are
 * absolute, so a new group in the middle means moving everything below it, down to the model's
 * frame that ends at 1554 + 320 = 1874. The panel is tied to the top and bottom of the page, so it
 * takes the page's height and scrolls the rest. Bars, sliders and choices have sample values
 * written here, while the lists, the animation and the 3D view carry just a var and stay without
 * content until the script supplies it.
 */
import { Bar } from '#content/kit/Bar';
import { DangerButton, IconButton, PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { ItemCell } from '#content/kit/ItemCell';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { middle, size, text } from '#content/kit/type';

/**
 * Width of the headings and of the full-width lists. The panel is 680 wide, so 20 remain on the
 * right for its scroll bar. In the item list five columns with four gaps of 27 leave 660 - 108 =
 * 552, about 110 for each cell.
 */
const width = 660;
/**
 * Turns a bare name into a path in the common folder, so 'knob' gives uiRes/common1/knob.png.
 * Pictures whose stretch margins matter mostly come from the kit's frame helper instead, which
 * supplies more than a path.
 */
const icon = (name: string) => `uiRes/common1/${name}.png`;
/**
 * Shared by the horizontal and the vertical slider, which also use the same background picture.
 * The margins have to fit both shapes: the upright one is 24 wide, so side margins of 8 leave 8 to
 * stretch, and the level one is 24 high, so 6 above and below leave 12. Side margins of 12 or more
 * would leave the upright slider no middle.
 */
const track = { sizeGrid: '6,8,6,8,0', knobSkin: icon('knob') };
/**
 * Label style for the checkbox and the radio buttons, so that they read alike. It passes one
 * colour, whereas the tab sample passes three, separated by commas, for its button states.
 */
const mark = { labelSize: size.normal, labelColors: text.normal };

/**
 * A cell of the scrolling list. It is 298 wide in a list of 314, which leaves 16 for the scroll
 * bar, and its picture is 4 shorter than the cell to separate the rows. Four rows take 256 of the
 * list's 264, so a fifth makes it scroll. The value is tied to the right edge without a width, so
 * longer numbers grow to the left, towards the name that may reach x 224.
 */
const row = (
  <box width={298} height={64}>
    <image {...frame('row')} width={298} height={60} />
    <label name="name" x={24} width={200} height={60} valign="middle" fontSize={size.normal} />
    <label name="value" right={20} height={60} valign="middle" fontSize={size.normal} color={text.amber} />
  </box>
);

/**
 * A cell of the selectable horizontal list. The highlight has the size of the plain picture and
 * covers it completely, and the name is drawn after both, so it stays readable in either state.
 * Four cells with their gaps take 4 × 150 + 3 × 10 = 630 of the 660, so the edge of a fifth shows
 * and the list can be tried by scrolling it sideways.
 */
const chapter = (
  <box width={150} height={84}>
    <image {...frame('row')} width={150} height={84} />
    <image name="_selected" {...frame('row_on')} width={150} height={84} />
    <label name="name" width={150} height={84} {...middle} fontSize={size.normal} />
  </box>
);

/** Shows every control and kit component on one page, for visual checks. */
export default (
  <view {...screen}>
    <TabPage>
      <panel var="page" width={680} top={0} bottom={0} vScrollBarSkin={icon('thumb')}>
        <Heading text="按钮" y={0} width={width} />
        <PrimaryButton var="btn_primary" label="强化" y={54} />
        <SecondaryButton label="取消" x={200} y={54} />
        <DangerButton label="分解" x={400} y={54} />
        <button var="btn_close" skin={icon('btn_close')} x={596} y={54} />
        <IconButton icon="water" label="图标" y={136} />
        <checkbox
          var="check"
          skin={icon('check')}
          selectedSkin={icon('check_on')}
          label="自动战斗"
          x={104}
          y={160}
          {...mark}
          selected
        />
        <radiogroup
          var="radios"
          labels="普通,困难,噩梦"
          skin={icon('radio')}
          selectedSkin={icon('radio_on')}
          space={24}
          selectedIndex={1}
          x={286}
          y={160}
          {...mark}
        />

        <Heading text="页签与选择" y={256} width={width} />
        <tab
          var="tabs"
          labels="属性,技能,基因"
          skin={icon('tab')}
          selectedSkin={icon('tab_on')}
          sizeGrid="0,30,0,30,0"
          itemWidth={136}
          itemHeight={64}
          labelSize={size.normal}
          labelColors={`${text.normal},${text.bright},${text.onAmber}`}
          labelBold
          selectedIndex={0}
          space={4}
          y={308}
        />
        <combobox
          var="combo"
          labels="全部品质,蓝色以上,紫色以上"
          {...frame('btn_steel')}
          width={220}
          height={64}
          labelSize={size.normal}
          selectedIndex={0}
          x={440}
          y={308}
        />

        <Heading text="进度与数值" y={390} width={width} />
        <Bar name="bar_hp" color="green" width={310} fill={0.7} y={444} />
        <Bar name="bar_exp" color="blue" width={310} fill={0.4} y={480} />
        <progress
          var="progress"
          skin={icon('bar_amber')}
          backSkin={icon('bar_back')}
          sizeGrid="6,8,6,8,0"
          width={310}
          height={24}
          value={0.55}
          y={516}
        />
        <hslider
          var="slider"
          skin={icon('bar_back')}
          fillSkin={icon('bar_red')}
          {...track}
          width={250}
          height={24}
          value={40}
          x={340}
          y={444}
        />
        <vslider var="upright" skin={icon('bar_back')} {...track} width={24} height={120} value={60} x={622} y={440} />
        <fontclip var="digits" skin={icon('digits')} sheet="0123456789" value="20260" x={340} y={490} />
        <clip var="lamp" skin="uiRes/loginPre/clip_state.png" clipX={4} interval={500} autoPlay x={530} y={500} />
        <image skin={icon('dot')} x={574} y={496} />

        <Heading text="文字" y={590} width={width} />
        <label text="标题 36" fontSize={size.title} bold y={640} />
        <label text="重点 28" fontSize={size.large} color={text.amber} x={170} y={648} />
        <label text="正文 24" fontSize={size.normal} color={text.normal} x={300} y={652} />
        <label text="说明 20" fontSize={size.small} color={text.dim} x={416} y={656} />
        <label text="下划线" fontSize={size.normal} color={text.green} underline x={530} y={652} />
        <hbox y={704} space={24} align="middle">
          <label text="98,765" font="power" />
          <label text="+12,345" font="exppool" />
          <label text="-678" font="exppool1" />
          <label text="×9" font="ori_bmf" />
        </hbox>
        <image {...frame('input')} y={812} width={310} height={60} />
        <textinput var="input" prompt="请输入名字" x={18} y={812} width={276} height={60} />
        <html
          var="rich"
          innerHTML="<span style='color:#ffc861'>猎鹰枪手</span>获得了<a href='item' style='color:#7b68ee'>基因碎片</a>×3"
          x={340}
          y={826}
          width={320}
          height={40}
        />

        <Heading text="物品与列表" y={892} width={width} />
        <list var="items" y={946} width={width} height={110} repeatX={5} spaceX={27} itemRender={<ItemCell />} />
        <image {...frame('inset')} y={1074} width={330} height={280} />
        <list
          var="rows"
          x={8}
          y={1082}
          width={314}
          height={264}
          repeatX={1}
          vScrollBarSkin={icon('thumb')}
          itemRender={row}
        />
        <vbox x={350} y={1074} space={10}>
          <hbox space={10}>
            <image {...frame('tip')} width={100} height={64} />
            <image {...frame('row_on')} width={200} height={64} />
          </hbox>
          <image {...frame('plate')} width={310} height={64} />
          <hbox space={30} align="middle">
            <radio skin={icon('radio')} selectedSkin={icon('radio_on')} label="单选" {...mark} selected />
            <vscrollbar skin={icon('thumb')} height={110} max={100} value={30} thumbPercent={0.4} />
            <hscrollbar skin={icon('thumb_across')} width={110} max={100} value={70} thumbPercent={0.4} />
          </hbox>
        </vbox>
        <list
          var="chapters"
          y={1374}
          width={width}
          height={100}
          repeatY={1}
          spaceX={10}
          selectEnable
          hScrollBarSkin={icon('thumb_across')}
          itemRender={chapter}
        />

        <Heading text="动画与模型" y={1500} width={width} />
        <image {...frame('inset')} y={1554} width={320} height={320} />
        <frames var="animation" x={10} y={1564} width={300} height={300} />
        <image {...frame('inset')} x={340} y={1554} width={320} height={320} />
        <d3view var="model" x={344} y={1558} width={312} height={312} />
      </panel>
    </TabPage>
  </view>
);
