/*
 * Builds the window that asks the members to agree or refuse before a countdown ends. The question
 * is split into three labels so that the copy's name can have its own color; none of them has an x
 * here. Below it, a row of cards shows who is ready. `btn_refuseOnly` starts hidden and, centred,
 * would overlap both other buttons, so the pair must be hidden when it is shown.
 */
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { middle, outlined, size, text } from '#content/kit/type';
import { CaptainFlag, Page, width } from './parts';

/**
 * Four cards fill the window's width exactly: 4 × 144 + 3 × 12 = 612. The list takes its height
 * from here too.
 */
const card = { width: 144, height: 248 };
/**
 * A centred line of text across the whole card; each label adds its own height.
 */
const line = { width: card.width, ...middle } as const;

/**
 * Parts are centred by hand, for example (144 - 100) / 2 = 22 for the picture frame, so a new card
 * width means new x values. The ready badge comes after the portrait so that it draws over its
 * lower edge. Neither the badge nor the captain's flag starts hidden.
 */
const member = (
  <box {...card}>
    <image {...frame('inset')} {...card} />
    <image skin="uiRes/common2/ty_lab_head.png" x={22} y={18} width={100} height={100} />
    <image name="head" x={28} y={24} width={88} height={88} />
    <CaptainFlag x={40} y={2} />
    <box name="ready" x={22} y={84} width={100} height={36}>
      <image {...frame('amount')} width={100} height={36} />
      <label text="准备" width={100} height={36} {...middle} fontSize={size.small} bold color={text.green} />
    </box>
    <label
      name="name"
      y={130}
      {...line}
      height={34}
      fontSize={size.normal}
      bold
      overflow="shrink"
      color={text.bright}
    />
    <label text="总战力" y={170} {...line} height={28} fontSize={size.small} color={text.dim} />
    <label name="power" y={200} {...line} height={32} fontSize={size.small} color={text.amber} />
  </box>
);

/**
 * Spread before `color` where a label wants another one, since the later attribute wins.
 */
const words = { height: 40, valign: 'middle', fontSize: 26, color: text.normal } as const;

/** Asks each member whether to enter the copy now. */
export const ReadyCheck = () => (
  <Page name="page_ready" title="确认进入" height={570}>
    <box var="box_tip" centerX={0} y={6} width={width} height={40}>
      <label var="txt_tipStart" text="队长发起进入" {...words} />
      <label var="txt_copy" {...words} bold color={text.amber} />
      <label var="txt_tipEnd" text="副本，是否同意？" {...words} />
    </box>
    <list
      var="list_ready"
      centerX={0}
      y={64}
      width={width}
      height={card.height}
      repeatY={1}
      spaceX={12}
      itemRender={member}
    />
    <label text="倒计时:" x={196} y={330} width={120} {...words} align="right" />
    <label var="txt_seconds" x={324} y={330} width={90} {...words} bold color={text.green} {...outlined} />
    <SecondaryButton var="btn_refuse" label="拒绝" x={60} y={394} width={220} height={76} />
    <PrimaryButton var="btn_agree" label="同意" x={332} y={394} width={220} height={76} />
    <SecondaryButton var="btn_refuseOnly" label="拒绝" centerX={0} y={394} width={220} height={76} visible={false} />
  </Page>
);
