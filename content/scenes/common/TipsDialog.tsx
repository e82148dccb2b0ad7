/*
 * Builds a confirmation dialog with a message, an optional list of materials and two buttons. The
 * message box is given a script that receives its text style as props; its 560 width plus 26 on
 * both sides makes up the 612 of the room.
 */
import { captions, PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { ItemCell } from '#content/kit/ItemCell';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { middle, size, text } from '#content/kit/type';

const room = { width: 612, height: 212 };
/**
 * The anchor makes x the button's centre. 153 and 459 are a quarter and three quarters of 612, so
 * the left button spans 43 to 263 and the right one 349 to 569.
 */
const button = { width: 220, height: 76, anchorX: 0.5, y: 240 };
/**
 * The captions are siblings of the buttons, not children, so code that moves or hides a button
 * must do the same to its caption.
 */
const caption = { ...button, y: button.y - 1 };

export default (
  <view {...screen}>
    <PopUp title="提示" height={430}>
      <box var="bbcodeParent" {...room}>
        <image {...frame('inset')} {...room} alpha={0.6} />
        <box
          var="bbcodeBox"
          x={26}
          scripts={[
            {
              runtime: 'Bus/Common/BBCodeComp',
              props: { width: 560, ...middle, leading: 12, fontSize: 26, color: text.normal },
            },
          ]}
        >
          <html name="html" />
        </box>
        <box x={16} y={104} mouseThrough>
          <list
            var="materials"
            width={450}
            height={90}
            repeatY={1}
            spaceX={6}
            visible={false}
            itemRender={<ItemCell size={84} />}
          >
            <label text="消耗：" x={-78} height={84} valign="middle" fontSize={size.normal} color={text.amber} />
          </list>
        </box>
      </box>
      <SecondaryButton var="btn_cancel" {...button} x={153} />
      <label var="cancelL" text="取 消" {...caption} x={153} {...captions.secondary} />
      <PrimaryButton var="btn_confirm" {...button} x={459} />
      <label var="sureL" text="确 认" {...caption} x={459} {...captions.primary} />
    </PopUp>
  </view>
);
