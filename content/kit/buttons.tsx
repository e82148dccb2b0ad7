import type { JSX } from '../jsx/jsx-runtime';
import { type FrameName, frame } from './frames';
import { size, text } from './type';

type ButtonSettings = JSX.IntrinsicElements['button'];

const button = (name: FrameName, color: string, edge: string) =>
  function Button(settings: ButtonSettings) {
    const { width = 200, height = 72 } = settings;
    return (
      <button
        {...frame(name)}
        stateNum={1}
        labelSize={height < 64 ? size.normal : size.large}
        labelColors={`${color},${color},${color}`}
        labelBold
        labelStroke={edge ? 3 : 0}
        labelStrokeColor={edge}
        {...settings}
        width={width}
        height={height}
      />
    );
  };

/** The one thing to press on a screen. */
export const PrimaryButton = button('btn_amber', text.onAmber, '');
export const SecondaryButton = button('btn_steel', text.bright, '#16202d');
export const DangerButton = button('btn_red', text.bright, '#4a0f0a');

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
      labelBold
      labelStroke={3}
      labelStrokeColor="#0a1018"
      labelPadding="50,0,0,0"
      {...settings}
    />
  );
}
