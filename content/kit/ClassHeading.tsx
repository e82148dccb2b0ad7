import { frame } from './frames';
import { middle, outlined, size, text } from './type';

/** A class name in large letters, with its emblem and a line on its fighting style. 420 points wide. */
export function ClassHeading({ name, ...place }: { name: string; centerX?: number; top?: number; y?: number }) {
  return (
    <box var={name} width={420} height={142} {...place}>
      <image var="role_type" width={72} height={72} x={46} y={10} />
      <image var="role_title" x={124} />
      <image {...frame('plate')} x={40} y={98} width={340} height={44} />
      <label
        var="role_name"
        x={40}
        y={98}
        width={340}
        height={44}
        {...middle}
        fontSize={size.normal}
        bold
        color={text.amber}
        {...outlined}
      />
    </box>
  );
}
