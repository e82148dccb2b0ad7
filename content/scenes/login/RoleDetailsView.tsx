/*
 * Shows a hero's name and power in a strip above a scrolling panel, inside a window over a mask.
 * The panel starts empty. The hidden `tips` box is a sibling of the window and comes after it, so
 * a tip is drawn over the window and is not cut off by the panel's edges.
 */
import { frame } from '#content/kit/frames';
import { Mask } from '#content/kit/Mask';
import { screen } from '#content/kit/place';
import { outlined, size, text } from '#content/kit/type';
import { Window } from '#content/kit/Window';

/**
 * Used for both the centred box and the window in it, so the two always coincide and the window is
 * centred without a place of its own.
 */
const room = { width: 700, height: 666 };

/** All attributes of a hero. Code puts their groups into the panel. */
export default (
  <view {...screen}>
    <Mask name="UImask" var="btn_UImask" />
    <box var="wrap_box" {...room} centerX={0} centerY={0} mouseThrough>
      <Window title="角色属性" {...room} closeVar="btn_close" closesOutside>
        <image {...frame('plate')} x={4} width={644} height={66} />
        <label var="r_name" x={48} height={66} valign="middle" fontSize={size.large} bold {...outlined} />
        <hbox x={346} width={260} height={66} space={10} align="middle">
          <label text="战力" fontSize={size.normal} color={text.normal} {...outlined} />
          <label var="r_power" fontSize={size.title} bold color={text.amber} {...outlined} />
        </hbox>
        <panel var="detail_panel" x={4} y={80} width={644} height={494} vScrollBarSkin="" />
      </Window>
      <box var="tips" visible={false}>
        <image width={0} height={0} />
        <label x={10} y={8} fontSize={size.small} leading={6} color="#0a1a22" />
      </box>
    </box>
  </view>
);
