/** The selected hero's talents. */
export default (
  <view width={680} height={850}>
    <panel var="pan" left={0} right={0} top={0} bottom={0} vScrollBarSkin="" mouseEnabled>
      <box var="show" x={7} width={666} height={850} mouseThrough />
    </panel>
  </view>
);
