/*
 * Draws the parts of the tutorial overlay: focus frames, a text box with a portrait, a finger and
 * a button to skip. Everything that only points or explains sits in `pointer`, which takes no
 * mouse input, while the skip button stands outside it and stays clickable. The finger comes after
 * the text box, so it is drawn over the text where they meet.
 */
import { SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { everywhere, pivoted, screen } from '#content/kit/place';
import { size, text } from '#content/kit/type';

const art = (name: string) => `uiRes/guide/${name}.png`;
/**
 * Shared by the ring and the finger. Because of the pivot, a position given to either one sets its
 * centre, so the same point serves both.
 */
const mark = { ...pivoted, width: 220, height: 220 };

/**
 * The tutorial overlay, which points at a control and explains it. Code dims the rest of the screen and moves the text.
 */
export default (
  <view {...screen} mouseEnabled mouseThrough>
    <box var="pointer" {...everywhere} mouseEnabled={false}>
      <image var="focusFrame_rect" visible={false} />
      <image var="focusFrame_circle" visible={false} />
      <image var="focusFrame_big_circle" skin={art('ring')} {...mark} />
      <box var="text_place" centerX={0} y={310} width={750} height={150}>
        <box var="img_text" width={750} height={150}>
          <image {...frame('tip')} x={90} y={14} width={640} height={122} />
          <image {...frame('tip')} x={20} y={4} width={142} height={142} />
          <image skin="uiRes/headicon/head_npc_zhihuiguan.png" x={31} y={15} width={120} height={120} />
          <label
            name="_txt"
            x={182}
            y={22}
            width={528}
            height={106}
            valign="middle"
            wordWrap
            leading={10}
            fontSize={26}
            color={text.bright}
            overflow="shrink"
          />
        </box>
      </box>
      <image var="focusFrame_small_circle" skin={art('finger')} {...mark} />
    </box>
    <SecondaryButton
      var="shipBtn"
      label="跳过引导"
      right={12}
      bottom={240}
      width={140}
      height={48}
      labelSize={size.small}
    />
  </view>
);
