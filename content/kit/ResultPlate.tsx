import type { Children } from '#content/jsx/jsx-runtime';

interface ResultPlateSettings {
  name?: string;
  var?: string;
  height: number;
}

const [left, top, width] = [45, 180, 660];

/** The steel plate of a battle result with its banner on top. A script changes both with the result. */
export const ResultPlate = (settings: ResultPlateSettings) => (
  <image skin="uiRes/battleWin/ty_flat_win.png" sizeGrid="110,60,60,60,0" x={left} y={top} width={width} {...settings}>
    <image name="_title" skin="uiRes/battleWin/img_win_01.png" x={30} y={-140} />
  </image>
);

interface ResultBoxSettings {
  /** Variable name of the box whose script sets the banner and the look. */
  name: string;
  /** Height of the plate below the banner. */
  height: number;
  children?: Children;
}

/** A battle result without buttons of its own. It is 750 points wide, and the plate with the content 660. */
export const ResultBox = ({ name, height, children }: ResultBoxSettings) => (
  <>
    <ResultPlate name={`${name}Bg`} height={height} />
    <box
      var={name}
      width={750}
      height={top + height}
      mouseThrough
      scripts={[{ runtime: 'Bus/Common/VictoryPopWinComp', props: { bg: `@${name}Bg` } }]}
    >
      <box x={left} y={top} width={width} height={height} mouseEnabled>
        {children}
      </box>
    </box>
  </>
);
