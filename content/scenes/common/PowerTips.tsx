import { screen } from '#content/kit/place';

/**
 * Code moves the box around the middle of the screen, where toasts and dialogs appear, so the strip is offset to the
 * free space between the main screen's columns of buttons.
 */
const LIFT = -308;
const height = 84;

export default (
  <view {...screen} mouseThrough>
    <box var="box_tip" width={750} height={height} centerX={0} y={667} alpha={0}>
      <box var="box_strip" y={LIFT} width={750} height={height}>
        <image var="img_strip" skin="uiRes/popup/power_bg.png" sizeGrid="0,100,0,100,0" width={440} centerX={0} />
        <hbox centerX={0} height={height} align="middle" space={4}>
          <image skin="uiRes/popup/power.png" width={197} height={60} />
          <list
            var="list_num"
            height={56}
            repeatY={1}
            itemRender={
              <box width={32} height={56}>
                <clip name="num" skin="uiRes/popup/digits.png" clipX={10} interval={50} scaleX={0.74} scaleY={0.74} />
              </box>
            }
          />
        </hbox>
      </box>
    </box>
  </view>
);
