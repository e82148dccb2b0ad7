import { Bar } from '../../kit/Bar';
import { DangerButton, IconButton, PrimaryButton, SecondaryButton } from '../../kit/buttons';
import { frame } from '../../kit/frames';
import { Heading } from '../../kit/Heading';
import { ItemCell } from '../../kit/ItemCell';
import { size, text } from '../../kit/type';

const width = 700;
const icon = (name: string) => `uiRes/common1/${name}.png`;
const track = { sizeGrid: '6,8,6,8,0', knobSkin: icon('knob') };
const mark = { labelSize: size.normal, labelColors: text.normal };

const row = (
  <box width={330} height={64}>
    <image {...frame('row')} width={330} height={60} />
    <label name="name" x={24} width={200} height={60} valign="middle" fontSize={size.normal} />
    <label name="value" right={20} height={60} valign="middle" fontSize={size.normal} color={text.amber} />
  </box>
);

/** Every control and every piece of the kit at once: what looks wrong here looks wrong everywhere. */
export default (
  <view width={750} height={1334}>
    <image name="bg" {...frame('mask')} width={750} height={1334} />
    <box name="main_box" width={750} height={1334}>
      <panel var="page" x={25} y={20} width={width} height={1294} vScrollBarSkin={icon('thumb')}>
        <Heading text="按钮" y={0} width={width} />
        <PrimaryButton var="btn_primary" label="强化" x={0} y={54} />
        <SecondaryButton label="取消" x={216} y={54} />
        <DangerButton label="分解" x={432} y={54} />
        <button var="btn_close" skin={icon('btn_close')} x={628} y={54} />
        <IconButton icon="water" label="图标" x={8} y={136} />
        <checkbox
          var="check"
          skin={icon('check')}
          selectedSkin={icon('check_on')}
          label="自动战斗"
          x={130}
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
          x={310}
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
          width={240}
          height={64}
          labelSize={size.normal}
          selectedIndex={0}
          x={450}
          y={308}
        />

        <Heading text="进度与数值" y={390} width={width} />
        <Bar name="bar_hp" color="green" width={330} fill={0.7} y={444} />
        <Bar name="bar_exp" color="blue" width={330} fill={0.4} y={480} />
        <progress
          var="progress"
          skin={icon('bar_amber')}
          backSkin={icon('bar_back')}
          sizeGrid="6,8,6,8,0"
          width={330}
          height={24}
          value={0.55}
          y={516}
        />
        <hslider
          var="slider"
          skin={icon('bar_back')}
          fillSkin={icon('bar_red')}
          {...track}
          width={330}
          height={24}
          value={40}
          x={360}
          y={444}
        />
        <vslider var="upright" skin={icon('bar_back')} {...track} width={24} height={120} value={60} x={660} y={474} />
        <fontclip var="digits" skin={icon('digits')} sheet="0123456789" value="20260" x={360} y={490} />
        <clip var="lamp" skin="uiRes/loginPre/clip_state.png" clipX={4} clipY={1} index={2} x={560} y={496} />
        <image skin={icon('dot')} x={604} y={496} />

        <Heading text="文字" y={612} width={width} />
        <label text="标题 36" fontSize={size.title} bold y={662} />
        <label text="重点 28" fontSize={size.large} color={text.amber} x={170} y={670} />
        <label text="正文 24" fontSize={size.normal} color={text.normal} x={300} y={674} />
        <label text="说明 20" fontSize={size.small} color={text.dim} x={416} y={678} />
        <label text="+12345" font="green_bmf" x={510} y={640} />
        <image {...frame('input')} y={724} width={330} height={60} />
        <textinput var="input" prompt="请输入名字" x={18} y={724} width={296} height={60} />
        <html
          var="rich"
          innerHTML="<span style='color:#ffc861'>猎鹰枪手</span>获得了<span style='color:#7b68ee'>基因碎片</span>×3"
          x={360}
          y={738}
          width={340}
          height={40}
        />

        <Heading text="物品与列表" y={804} width={width} />
        <list var="items" y={858} width={700} height={114} repeatX={6} spaceX={8} itemRender={<ItemCell />} />
        <image {...frame('inset')} y={986} width={346} height={280} />
        <list
          var="rows"
          x={8}
          y={994}
          width={330}
          height={264}
          repeatX={1}
          vScrollBarSkin={icon('thumb')}
          itemRender={row}
        />
        <vbox x={370} y={994} space={10}>
          <hbox space={10}>
            <image {...frame('tip')} width={100} height={64} />
            <image {...frame('row_on')} width={216} height={64} />
          </hbox>
          <image {...frame('plate')} width={326} height={64} />
          <sprite width={10} height={4} />
        </vbox>
        <frames var="animation" x={420} y={1150} width={220} height={120} />
        <d3view var="model" x={640} y={1150} width={60} height={120} />
      </panel>
      <hscrollbar visible={false} />
      <vscrollbar visible={false} />
      <radio visible={false} />
    </box>
  </view>
);
