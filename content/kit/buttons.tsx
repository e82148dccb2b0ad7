import type { JSX } from '#content/jsx/jsx-runtime';
import { frame } from './frames';
import { heavy, middle, size, text } from './type';

type ButtonSettings = JSX.IntrinsicElements['button'];

const steelEdge = '#16202d';

const button = (picture: ButtonSettings, color: string, edge: string) =>
  function Button(settings: ButtonSettings) {
    const { width = 200, height = 72 } = settings;
    return (
      <button
        {...picture}
        stateNum={1}
        labelSize={height < 64 ? size.normal : size.large}
        labelColors={`${color},${color},${color}`}
        labelBold
        labelStroke={edge ? 3 : 0}
        labelStrokeColor={edge}
        labelMargin={16}
        {...settings}
        width={width}
        height={height}
      />
    );
  };

/** The main action of a screen. */
export const PrimaryButton = button(frame('btn_amber'), text.onAmber, '');
export const SecondaryButton = button(frame('btn_steel'), text.bright, steelEdge);
export const DangerButton = button(frame('btn_red'), text.bright, '#4a0f0a');

/** A button whose `skin`, from the atlas "common2", shows its purpose. The caption turns dark on yellow skins. */
export const ColoredButton = button(
  { sizeGrid: '0,34,0,34,0', labelOnSkin: `yellow,${text.onAmber}` },
  text.bright,
  steelEdge,
);

const caption = { ...middle, fontSize: size.large, bold: true } as const;

/** Styles for captions that are separate nodes, because code sets and moves them. */
export const captions = {
  primary: { ...caption, color: text.onAmber },
  secondary: { ...caption, color: text.bright, stroke: 3, strokeColor: steelEdge },
} as const;

/** Caption style of the tabs within a window. */
export const tabCaption = {
  labelSize: size.normal,
  labelBold: true,
  labelColors: `${text.bright},${text.bright},${text.bright}`,
  labelOnSkin: `ty_btn_01.png|ty_btn_02.png|ty_btn_paging.png,${text.onAmber}`,
};

interface IconButtonSettings extends ButtonSettings {
  /** File name of the emblem without "icon_". */
  icon: string;
  label: string;
}

/** An emblem with its name below. */
export function IconButton({ icon, ...settings }: IconButtonSettings) {
  return (
    <button
      skin={`uiRes/common1/icon_${icon}.png`}
      width={96}
      height={96}
      labelSize={size.small}
      labelBold={heavy.bold}
      labelStroke={heavy.stroke}
      labelStrokeColor={heavy.strokeColor}
      labelPadding="50,0,0,0"
      {...settings}
    />
  );
}
