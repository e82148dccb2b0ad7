import { outlined, size, text } from './type';

/** The status text of the loading screens. */
export const WaitText = ({ name, ...settings }: { name: string; text?: string; y: number }) => (
  <label
    var={name}
    {...settings}
    width={600}
    centerX={0}
    align="center"
    fontSize={size.normal}
    color={text.bright}
    {...outlined}
    stroke={3}
  />
);
