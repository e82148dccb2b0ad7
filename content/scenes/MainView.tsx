import { frame } from '../kit/frames';
import { ItemCell } from '../kit/ItemCell';
import { size, text } from '../kit/type';
import { Window } from '../kit/Window';

const art = (name: string) => `uiRes/main-view/${name}.png`;
const outlined = { bold: true, stroke: 3, strokeColor: '#070c14' } as const;
/** A press shrinks the picture about its middle. */
const centred = { anchorX: 0.5, anchorY: 0.5 } as const;
const middle = { align: 'center', valign: 'middle' } as const;
const dot = { name: 'dot', skin: 'uiRes/common1/dot.png', visible: false } as const;

/** A button of a list: emblem, name and red dot. */
function MainButton({ width = 92, icon = 84 }: { width?: number; icon?: number }) {
  return (
    <box width={width} height={icon + 18} mouseEnabled>
      <image name="skin" skin={art('icon_02')} {...centred} x={width / 2} y={icon / 2} width={icon} height={icon} />
      <label
        name="name"
        y={icon - 11}
        width={width}
        height={28}
        {...middle}
        {...outlined}
        fontSize={size.small}
        color={text.bright}
        overflow="shrink"
      />
      <image {...dot} x={width - 30} y={0} />
    </box>
  );
}

/** A single button beside the chat: emblem over its name. */
function SideButton({ name, icon, label, x }: { name: string; icon: string; label: string; x: number }) {
  return (
    <box var={name} x={x} width={84} height={92} mouseEnabled>
      <image name="skin" skin={art(icon)} {...centred} x={42} y={37} width={74} height={74} />
      <label text={label} y={62} width={84} height={28} {...middle} {...outlined} fontSize={size.small} />
      <image {...dot} x={56} />
    </box>
  );
}

const currency = (
  <box width={132} height={40} mouseEnabled>
    <image name="icon" width={40} height={40} zOrder={1} />
    <image name="buy" skin="uiRes/common1/btn_plus.png" x={103} y={6} width={28} height={28} zOrder={1} />
    <image {...frame('amount')} x={16} y={3} width={104} height={34} />
    <label x={40} y={3} width={62} height={34} {...middle} fontSize={size.small} bold overflow="shrink" />
  </box>
);

const heroHead = (
  <box width={69} height={70} mouseEnabled>
    <image skin={art('head_empty')} x={1} width={64} height={64} />
    <image skin={art('icon_add_hero')} x={15} y={14} width={36} height={36} />
    <image name="skin" x={5} y={4} width={56} height={56} />
    <image skin={art('head_edge')} x={1} width={64} height={64} />
    <image name="hp_skin" {...frame('bar_back')} x={3} y={55} width={60} height={12} />
    <image name="hp" skin="uiRes/common1/bar_green.png" sizeGrid="4,8,4,8,0" x={5} y={57} width={56} height={8} />
    <image name="rank_bg" {...frame('amount')} x={33} y={-3} width={34} height={22} />
    <label name="rank_num" x={33} y={-3} width={34} height={22} {...middle} fontSize={16} bold color={text.amber} />
    <image {...dot} x={42} y={-4} />
  </box>
);

/** The strip at the top left: the leader's head, name and strength, and the other heroes. */
const player = (
  <box name="player_box" width={480} height={170} mouseThrough>
    <image skin={art('player_plate')} x={56} y={0} width={344} height={90} />
    <box var="f_role" x={4} y={4} width={126} height={150} mouseEnabled>
      <image var="r_skin" skin="uiRes/headicon/head_icon.png" x={15} y={15} width={96} height={96} />
      <image var="head_bg" skin="uiRes/frame/frame_steel.png" width={126} height={126} />
      <image {...frame('bar_back')} x={14} y={118} width={98} height={16} />
      <image var="r_hp" skin="uiRes/common1/bar_green.png" sizeGrid="4,8,4,8,0" x={17} y={121} width={92} height={10} />
      <image var="img_rank" x={-2} y={78} width={44} height={44} />
      <image {...frame('amount')} x={78} y={92} width={42} height={26} />
      <label var="rank_num" x={78} y={92} width={42} height={26} {...middle} fontSize={18} bold color={text.amber} />
      <image var="frameDot" {...dot} name="frameDot" x={96} y={2} />
    </box>
    <label
      var="nick_name"
      x={138}
      y={8}
      width={130}
      height={34}
      valign="middle"
      fontSize={size.normal}
      color={text.bright}
      {...outlined}
      overflow="shrink"
    />
    <box var="vipBtn" x={270} y={6} width={92} height={38} mouseEnabled visible={false}>
      <image skin={art('vip_plate')} />
      <image name="one" skin="uiRes/common2/ty_fclip_VIP_0.png" x={47} y={4} />
      <image name="two" skin="uiRes/common2/ty_fclip_VIP_0.png" x={60} y={4} visible={false} />
      <image {...dot} x={70} y={-8} />
    </box>
    <image skin={art('icon_power')} x={132} y={45} width={38} height={38} />
    <label
      var="power"
      x={172}
      y={44}
      width={170}
      height={40}
      valign="middle"
      fontSize={30}
      color="#ffd76a"
      bold
      italic
      stroke={3}
      strokeColor="#3d1a02"
    />
    <list var="role_list" x={134} y={94} width={345} height={70} repeatY={1} itemRender={heroHead} />
  </box>
);

const top = (
  <box left={0} right={0} top={0} height={170} mouseThrough>
    <image skin={art('shade')} left={0} right={0} top={0} height={190} />
    {player}
    <list
      var="currencyList"
      runtime="Bus/Common/CurrenCyListRunTime"
      right={88}
      y={8}
      width={272}
      height={40}
      repeatX={2}
      repeatY={1}
      spaceX={8}
      itemRender={currency}
    />
    <label
      var="txt_time"
      right={6}
      y={8}
      width={80}
      height={40}
      align="right"
      valign="middle"
      fontSize={18}
      color={text.normal}
      {...outlined}
    />
    <box var="buffBtn" x={402} y={54} width={64} height={40} mouseEnabled>
      <image skin={art('icon_sys_zengyi')} width={38} height={38} />
      <label text="增益" x={36} y={6} width={44} height={28} valign="middle" {...outlined} fontSize={18} />
    </box>
  </box>
);

/** What the heroes earn on their own, below the currencies or the small map. */
const hangUp = (
  <box var="exp_tips" right={0} top={64} width={250} height={60} mouseEnabled>
    <image skin={art('plate_right')} width={250} height={60} sizeGrid="0,8,0,40,0" />
    <vbox name="lines" x={10} width={228} centerY={0} mouseThrough>
      <label
        name="hangup_name"
        width={228}
        height={26}
        align="right"
        valign="middle"
        fontSize={size.small}
        color={text.amber}
        {...outlined}
        overflow="shrink"
      />
      <box width={228} height={26} mouseThrough>
        <label
          name="expTitleL"
          text="挂机"
          width={44}
          height={26}
          valign="middle"
          fontSize={18}
          color={text.normal}
          {...outlined}
        />
        <label
          name="exp_speed"
          x={44}
          width={184}
          height={26}
          align="right"
          valign="middle"
          fontSize={18}
          color={text.bright}
          {...outlined}
          overflow="shrink"
        />
      </box>
    </vbox>
  </box>
);

const fold = (side: 'left' | 'right') => (
  <box var={`${side}_btn`} {...{ [side]: 4 }} y={side === 'left' ? 190 : 250} width={52} height={48} mouseThrough>
    <image
      var={`${side}_open`}
      skin={art('btn_fold')}
      anchorX={0.5}
      anchorY={0.5}
      x={26}
      y={24}
      rotation={90}
      mouseEnabled
    />
    <image var={`${side}_open_dot`} {...dot} name={`${side}_open_dot`} x={32} y={-4} />
  </box>
);

const sides = (
  <>
    <box var="left_box" left={0} y={172} width={560} height={560} mouseThrough>
      <list
        var="left_btn_top_list"
        x={62}
        y={2}
        width={460}
        height={102}
        vertical={false}
        repeatY={1}
        spaceX={4}
        itemRender={<MainButton />}
      />
      <list
        var="left_btn_list"
        x={4}
        y={132}
        width={92}
        height={420}
        vertical={false}
        repeatY={4}
        spaceX={4}
        spaceY={4}
        itemRender={<MainButton />}
      />
    </box>
    <box var="right_box" right={0} y={304} width={380} height={420} mouseThrough>
      <list
        var="right_btn_list"
        right={4}
        width={92}
        height={420}
        vertical={false}
        reverseX
        repeatY={4}
        spaceX={4}
        spaceY={4}
        itemRender={<MainButton />}
      />
    </box>
    {fold('left')}
    {fold('right')}
  </>
);

const smallMap = (
  <>
    <box var="mapBox" right={4} top={58} width={200} height={122} mouseEnabled visible={false}>
      <image {...frame('tip')} width={200} height={122} />
      <box name="miniMap" x={6} y={6} width={188} height={108} mouseThrough />
    </box>
    <box var="map" right={4} top={58} width={200} height={122} mouseThrough visible={false} />
  </>
);

const field = (
  <>
    <image
      var="hand_award"
      skin="uiRes/battle/img_box_01.png"
      right={24}
      bottom={392}
      width={112}
      height={112}
      mouseEnabled
      visible={false}
    >
      <label
        name="hand_cd"
        y={84}
        width={112}
        height={28}
        {...middle}
        fontSize={size.small}
        {...outlined}
        visible={false}
      />
    </image>
    <box var="goChallenge_box" right={4} bottom={290} width={168} height={92} mouseThrough visible={false}>
      <box var="effect_next" width={168} height={92} mouseThrough />
      <box var="goChallenge" width={168} height={92} mouseEnabled>
        <image skin={art('btn_challenge')} />
        <label
          name="name"
          text="攻占领地"
          width={168}
          height={88}
          {...middle}
          fontSize={size.large}
          bold
          italic
          stroke={4}
          strokeColor="#5c0f08"
        />
      </box>
    </box>
  </>
);

const chat = (
  <box var="chat_area_short" left={8} right={8} bottom={156} height={92} mouseThrough>
    <image skin={art('chat_plate')} sizeGrid="20,20,20,20,0" left={0} right={180} height={88} />
    <panel var="common_chat_pannel" left={14} right={188} y={5} height={78} vScrollBarSkin="" mouseEnabled>
      <vbox var="common_chat_vbox" width={530} space={0} />
    </panel>
    <box right={0} width={174} height={92} mouseThrough>
      <SideButton name="firendBtn" icon="icon_sys_haoyouliebiao" label="好友" x={0} />
      <SideButton name="mailBtn" icon="icon_sys_youjian" label="邮件" x={88} />
    </box>
  </box>
);

/** One of the three large buttons of the lower bar. */
const bottomButton = (name: string, x: number) => (
  <box var={name} x={x} y={20} width={104} height={128} mouseEnabled>
    <image name="skin" skin={art('icon_02')} {...centred} x={52} y={46} width={92} height={92} />
    <label name="name" y={88} width={104} height={34} {...middle} {...outlined} fontSize={22} color={text.bright} />
    <image {...dot} x={72} y={2} />
  </box>
);

const menu = (
  <box var="menu" width={750} height={150} centerX={0} bottom={0} mouseThrough>
    <image {...frame('tab_bar')} x={-400} y={40} width={1550} height={110} />
    <image skin={art('menu_bar')} y={18} mouseEnabled />
    <box var="total_exp" x={166} y={-2} width={418} height={16}>
      <image {...frame('bar_back')} width={418} height={16} />
      <image
        var="cur_exp"
        skin="uiRes/common1/bar_amber.png"
        sizeGrid="4,8,4,8,0"
        x={3}
        y={3}
        width={412}
        height={10}
      />
    </box>
    <label var="exp_val" x={166} y={-8} width={418} height={28} {...middle} fontSize={18} {...outlined} />
    {bottomButton('gene', 160)}
    {bottomButton('role', 268)}
    {bottomButton('sect', 376)}
    <box var="moreBtn" x={484} y={20} width={104} height={128} mouseEnabled>
      <image skin={art('more_ground')} x={6} />
      <image name="skin" skin={art('more_cross')} {...centred} x={52} y={46} />
      <label text="更多" y={88} width={104} height={34} {...middle} {...outlined} fontSize={22} color={text.bright} />
      <image {...dot} x={72} y={2} />
    </box>
    <box var="maincity" x={6} y={-2} width={150} height={150} mouseEnabled>
      <image name="frame" skin={art('btn_maincity_leftdown')} />
      <image name="skin" skin={art('icon_sys_yewai')} {...centred} x={75} y={73} width={92} height={92} />
    </box>
    <box var="exp_pool" x={594} y={-2} width={150} height={150} mouseEnabled>
      <image name="frame" skin={art('btn_maincity_rightdown')} />
      <box var="mask_exp_box" x={23} y={23} width={104} height={104} mouseThrough>
        <image name="liquid" skin={art('liquid_0')} />
      </box>
      <label
        name="expPerL"
        y={46}
        width={150}
        height={40}
        {...middle}
        fontSize={size.large}
        bold
        stroke={4}
        strokeColor="#06240c"
      />
      <label text="经验池" y={84} width={150} height={26} {...middle} {...outlined} fontSize={18} color={text.normal} />
    </box>
  </box>
);

const more = (
  <box var="moreBox" left={0} right={0} top={0} bottom={0} mouseThrough visible={false}>
    <image var="closeMoreBoxBg" {...frame('mask')} left={0} right={0} top={0} bottom={150} alpha={0.45} mouseEnabled />
    <list
      var="cultivateBtnList"
      centerX={0}
      bottom={186}
      width={472}
      height={126}
      repeatX={4}
      spaceX={8}
      spaceY={16}
      itemRender={<MainButton width={112} icon={92} />}
    >
      <box name="bg" zOrder={-1} left={-24} right={-24} top={-24} bottom={-8} mouseThrough>
        <image {...frame('panel')} left={0} right={0} top={0} bottom={0} mouseEnabled />
        {[0, 1, 2, 3, 4].map((row) => (
          <image name={`line${row}`} skin="uiRes/common1/line.png" left={20} right={20} y={24 + 126 * (row + 1) - 10} />
        ))}
      </box>
    </list>
  </box>
);

const income = (label: string, kind: string, y: number) => (
  <>
    <label
      text={label}
      x={30}
      y={y}
      width={70}
      height={40}
      valign="middle"
      fontSize={size.normal}
      color={text.normal}
      {...outlined}
    />
    <label
      name={`${kind}_income_pre`}
      x={96}
      y={y}
      width={120}
      height={40}
      {...middle}
      fontSize={size.normal}
      {...outlined}
    />
    <image skin="uiRes/common1/arrow.png" rotation={-90} anchorX={0.5} anchorY={0.5} x={232} y={y + 20} />
    <label
      name={`${kind}_income_now`}
      x={248}
      y={y}
      width={140}
      height={40}
      {...middle}
      fontSize={size.large}
      color={text.green}
      {...outlined}
    />
  </>
);

/** Rise and fade away by themselves. */
const messages = (
  <>
    <box var="hand_income" width={420} height={112} centerX={0} centerY={88} mouseThrough visible={false}>
      <image skin={art('banner')} width={420} height={112} />
      {income('经验', 'exp', 16)}
      {income('金币', 'gold', 56)}
    </box>
    <box var="finishBox" width={420} height={96} centerX={0} centerY={-60} mouseThrough visible={false}>
      <image skin={art('banner')} />
      <label
        text="任务完成"
        width={420}
        height={96}
        {...middle}
        fontSize={size.title}
        bold
        color="#ffe9a8"
        stroke={4}
        strokeColor="#5c2a06"
      />
    </box>
  </>
);

const output = (
  <box var="output" left={0} right={0} top={0} bottom={0} visible={false}>
    <image name="UImask" {...frame('mask')} left={0} right={0} top={0} bottom={0} alpha={0.72} mouseEnabled />
    <box width={750} height={1334} centerX={0} centerY={0} mouseThrough>
      <Window title="挂机产出" height={470} closeVar="output_close">
        {(['exp', 'gold'] as const).map((kind, i) => (
          <>
            <image {...frame('row')} y={12 + i * 72} width={612} height={60} />
            <label
              text={kind === 'exp' ? '经验产出：' : '金币产出：'}
              x={24}
              y={12 + i * 72}
              width={200}
              height={60}
              valign="middle"
              fontSize={size.normal}
              color={text.normal}
            />
            <label
              var={`output_${kind}`}
              x={200}
              y={12 + i * 72}
              width={388}
              height={60}
              align="right"
              valign="middle"
              fontSize={size.large}
              color={text.amber}
              bold
            />
          </>
        ))}
        <label text="挂机掉落" y={168} height={40} valign="middle" fontSize={size.normal} bold color={text.amber} />
        <image skin="uiRes/common1/line.png" y={206} width={612} />
        <list
          var="output_list"
          y={226}
          width={612}
          height={110}
          repeatY={1}
          spaceX={14}
          hScrollBarSkin=""
          itemRender={<ItemCell />}
        />
      </Window>
    </box>
  </box>
);

const floating = (
  <list
    var="flostBtnList"
    centerX={0}
    bottom={262}
    width={380}
    height={102}
    vertical={false}
    repeatY={1}
    spaceX={4}
    itemRender={<MainButton />}
  />
);

const stronger = (
  <box var="be_stonger" left={8} bottom={262} width={92} height={102} mouseEnabled visible={false}>
    <image name="skin" skin={art('icon_sys_bianqiang')} {...centred} x={46} y={42} width={84} height={84} />
    <label text="我要变强" y={72} width={92} height={28} {...middle} {...outlined} fontSize={18} />
    <image {...dot} x={62} />
  </box>
);

/** Folds the tasks away, and brings them back. */
const taskTab = (settings: { var?: string; name: string; left?: number; y?: number; bottom?: number }) => (
  <box {...settings} width={40} height={100} mouseEnabled>
    <image {...frame('tip')} x={-12} width={52} height={100} />
    <label
      text={'任\n务'}
      width={38}
      height={100}
      {...middle}
      leading={4}
      fontSize={22}
      color={text.amber}
      {...outlined}
    />
  </box>
);

/** The main line's task above that of the military rank. Code sets how high they stand. */
const tasks = (
  <>
    <box var="taskBox" left={0} bottom={322} width={400} height={148} mouseThrough visible={false}>
      <box name="mainTask" x={40} y={-28} width={360} height={100} mouseEnabled>
        <image skin={art('plate_left')} width={360} height={100} sizeGrid="0,40,0,8,0" />
        <box name="desc_box" x={14} y={14} width={350} height={54} mouseThrough />
        <image name="main_task_line" skin="uiRes/common1/line.png" x={10} y={62} width={290} />
        <hbox name="awardDescBox" x={14} y={67} height={28} space={6} mouseThrough>
          <label text="奖励：" height={28} valign="middle" fontSize={size.small} color="#bebebe" {...outlined} />
          <label name="awardName" height={28} valign="middle" fontSize={size.small} {...outlined} />
          <label name="awardNum" height={28} valign="middle" fontSize={size.small} color={text.bright} {...outlined} />
        </hbox>
        <image {...dot} x={318} y={2} />
      </box>
      <box name="feederTask" x={40} y={72} width={360} height={58} mouseEnabled>
        <image skin={art('plate_left')} width={360} height={58} sizeGrid="0,40,0,8,0" />
        <box name="desc_box" x={14} y={10} width={350} height={54} mouseThrough />
      </box>
      {taskTab({ name: 'task_off', y: -28 })}
    </box>
    {taskTab({ var: 'task_on', name: 'task_on', left: -40, bottom: 398 })}
  </>
);

/** The screen over the city and the field. */
export default (
  <view width={750} height={1334} mouseThrough>
    <image skin={art('shade_low')} left={0} right={0} bottom={0} height={330} />
    {top}
    {smallMap}
    {hangUp}
    {sides}
    {field}
    {tasks}
    {stronger}
    {floating}
    {chat}
    {more}
    {menu}
    <box var="tipsRoot" left={0} right={0} top={0} bottom={0} mouseThrough />
    {messages}
    {output}
    <image var="icon_fatigue" skin={art('icon_fatigue')} right={62} y={248} width={50} height={50} mouseEnabled />
  </view>
);
