interface ResultPlateSettings {
  name?: string;
  var?: string;
  height: number;
}

/** The steel plate of a battle result with its banner on top. A script changes both with the result. */
export const ResultPlate = (settings: ResultPlateSettings) => (
  <image skin="uiRes/battleWin/ty_flat_win.png" sizeGrid="110,60,60,60,0" x={45} y={180} width={660} {...settings}>
    <image name="_title" skin="uiRes/battleWin/img_win_01.png" x={30} y={-140} />
  </image>
);
