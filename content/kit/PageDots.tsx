/** The dots below swipeable pages. They stand far enough apart for a finger, at a width of 390 pixels. */
export const PageDots = ({ y }: { y: number }) => (
  <radiogroup
    var="page_radio"
    sink={1}
    skin="uiRes/common1/radio.png"
    selectedSkin="uiRes/common1/radio_on.png"
    itemWidth={28}
    itemHeight={28}
    space={34}
    centerX={0}
    y={y}
  />
);
