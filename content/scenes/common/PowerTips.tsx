import { screen } from '#content/kit/place';

export default (
  <view {...screen} mouseThrough>
    <box var="box_tip" width={750} height={216} y={667} anchorY={0.5} alpha={0}>
      <image skin="uiRes/popup/power_bg.png" />
      <image skin="uiRes/popup/power.png" centerX={0} y={30} />
      <list
        var="list_num"
        height={76}
        centerX={0}
        y={102}
        repeatY={1}
        itemRender={
          <box width={46} height={76}>
            <clip name="num" skin="uiRes/popup/digits.png" clipX={10} interval={50} />
          </box>
        }
      />
    </box>
  </view>
);
