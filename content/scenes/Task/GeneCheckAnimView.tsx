/*
 * Stacks the stages of the scan on one screen and leaves the switching between them to the script,
 * which reaches the parts by their var names. Siblings draw in order, so the rings and the model
 * lie at the back, then the hero strip, the scan readout, the cover and the report. At first the
 * readout and the report are hidden while the cover is shown, so the cover has to come after the
 * hero strip and the model to conceal them. The close button follows the main box and therefore
 * stays above the cover.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { Mask } from '#content/kit/Mask';
import { ModelView } from '#content/kit/ModelView';
import { pivoted, screen } from '#content/kit/place';
import { Title } from '#content/kit/Title';
import { golden, middle, outlined, size, text } from '#content/kit/type';

/**
 * Builds paths in this scene's own folder; shared pictures such as the head icon's frame and the
 * close button are written out in full.
 */
const art = (name: string) => `uiRes/rolegenecheck/${name}.png`;
const cyan = '#8feaff';
/** Centre of the scanned hero. */
const scanned = { x: 375, y: 740 };

/** An effect plays around this point. */
const holder = (name: string, place: { x: number; y: number }) => <box var={name} {...place} mouseThrough />;

/**
 * The strip is 600 wide at x 75, which centres it on the 750-wide layout. The head icon is 88 wide
 * inside a 104 frame, so it sits 8 further in than the frame on both axes: 16 + 8 = 24 and 13 + 8
 * = 21.
 */
const hero = (
  <box x={75} y={170} width={600} height={130} mouseThrough>
    <image {...frame('tip')} width={600} height={130} />
    <image skin="uiRes/headicon/ty_quality_blue.png" x={16} y={13} width={104} height={104} />
    <image var="head_icon" x={24} y={21} width={88} height={88} />
    <label text="48号基因检测仪" x={144} y={20} fontSize={size.small} color={cyan} />
    <label
      var="role_name"
      x={144}
      y={52}
      width={420}
      height={50}
      valign="middle"
      fontSize={size.title}
      bold
      color={text.bright}
      {...outlined}
    />
  </box>
);

/**
 * The scanning effect shares its centre with the rings, so both move together when that point
 * changes. The other two effects stand 225 to either side of x 375, and the readout between them
 * is centred on the same x. The number starts at 0 until the script writes to it.
 */
const scan = (
  <box var="main_pop" {...screen} mouseThrough visible={false}>
    <box var="_main_box" {...screen} mouseThrough />
    {holder('Ue_gene_scanning', scanned)}
    {holder('Ue_gene_wave', { x: 150, y: 1160 })}
    {holder('Ue_gene_dna', { x: 600, y: 1160 })}
    <label text="基因解析度" x={225} y={1098} width={300} height={34} {...middle} fontSize={size.normal} color={cyan} />
    <label
      var="gene_num"
      text="0"
      x={225}
      y={1130}
      width={300}
      height={90}
      {...middle}
      fontSize={72}
      bold
      color={text.bright}
      stroke={4}
      strokeColor="#0c4a63"
    />
  </box>
);

/**
 * Starting at -400 with a width of 1550, the pictures reach 1150, which is 400 past each side of
 * the 750 layout and keeps wider screens covered. The last sizeGrid value repeats the picture
 * instead of stretching it.
 */
const plates = { sizeGrid: '0,0,0,0,1', x: -400, width: 1550 };

/** One half of the cover that hides the scanner until the player starts it. */
const cover = (index: 1 | 2, top: number, seam: number) => (
  <box var={`mask_box${index}`} y={top} width={750} height={680} mouseEnabled>
    <image skin={art('img_armour')} {...plates} y={index === 1 ? -400 : 0} height={1080} />
    <image skin={art('img_seam')} {...plates} y={seam} height={44} />
  </box>
);

/**
 * The halves overlap: the upper one ends at 680 and the lower one begins at 667, so no gap shows
 * between them. Each seam lies along its half's inner edge, the upper one at 636 + 44 = 680. The
 * halves catch touches, while the boxes around them let touches through. The faint fingerprint
 * lies under the touchable one at the same position.
 */
const start = (
  <box var="fingerprint" {...screen} mouseThrough>
    {cover(1, 0, 636)}
    {cover(2, 667, 0)}
    <box var="win_finger" x={175} y={500} width={400} height={360} mouseThrough>
      <image {...frame('panel')} width={400} height={360} />
      <image skin={art('img_finger')} x={100} y={50} alpha={0.35} />
      <box var="Ue_Finger" x={190} y={140} mouseThrough />
      <image var="startTest" skin={art('img_finger')} x={100} y={50} width={200} height={200} mouseEnabled />
      <label
        text="点击开始基因检测"
        y={274}
        width={400}
        height={44}
        {...middle}
        fontSize={size.normal}
        bold
        color={cyan}
      />
    </box>
  </box>
);

/**
 * The window is placed by its centre, so 375 and 667 are the middle of the layout and not its top
 * left corner. Grade and message are fixed text without a var; the script can reach the popup, its
 * window and the confirm button by var.
 */
const report = (
  <box var="pop" {...screen} visible={false}>
    <Mask beyond alpha={0.6} />
    <box var="pop_win" x={375} y={667} width={620} height={540} {...pivoted}>
      <image {...frame('panel')} width={620} height={540} />
      <Title text="检测报告" width={400} y={-20} />
      <label
        text="经检测，你的基因变异等级为："
        y={78}
        width={620}
        height={40}
        {...middle}
        fontSize={size.normal}
        color={text.normal}
      />
      <label text="完美级" y={128} width={620} height={96} {...middle} {...golden} fontSize={72} />
      <image skin="uiRes/common1/line.png" x={60} y={240} width={500} />
      <label
        text="根据生存法21条，我们已将您的档案发送至药研部。感谢您使用48号基因检测仪，再会"
        x={60}
        y={262}
        width={500}
        height={120}
        fontSize={size.normal}
        leading={14}
        color={text.normal}
        wordWrap
      />
      <PrimaryButton var="confirm" label="确 认" centerX={0} y={420} />
    </box>
  </box>
);

/** The gene scan of a new hero. A fingerprint starts it, and it ends with a report. */
export default (
  <view {...screen}>
    <Mask name="UImask" alpha={0.94} />
    <box name="main_box" {...screen} mouseThrough>
      {[0, 1, 2].map((index) => (
        <image var={`ring${index}`} skin={art(`img_ring${index}`)} {...pivoted} {...scanned} />
      ))}
      <ModelView
        name="hero_show_box"
        x={75}
        y={400}
        width={600}
        height={680}
        camera={{ place: [0, 1, 6.4], field: 30 }}
      />
      {hero}
      {scan}
      {start}
      {report}
    </box>
    <button var="btn_close" skin="uiRes/common1/btn_close.png" right={22} top={92} />
  </view>
);
