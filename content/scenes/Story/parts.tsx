import { speaker, speech } from '#content/kit/type';

export const art = (name: string) => `uiRes/story/${name}.png`;

const plate = { y: 1034, height: 56 };

interface TalkBandSettings {
  /** Variable name of the speaker's label. `words` and `panel` name the text and its background. */
  name: string;
  words: string;
  panel?: string;
}

/** The speaker's name and text, across the bottom of the screen. */
export const TalkBand = ({ name, words, panel }: TalkBandSettings) => (
  <>
    <image skin={art('talk_shade')} x={-400} y={820} width={1550} height={914} />
    <image var={panel} skin={art('talk_panel')} sizeGrid="40,60,40,60,0" x={12} y={1060} width={726} height={220} />
    <image skin={art('talk_name')} sizeGrid="0,60,0,40,0" x={40} {...plate} width={320} />
    <label var={name} x={66} {...plate} width={260} {...speaker} />
    <label var={words} x={54} y={1114} width={642} height={124} {...speech} />
  </>
);
