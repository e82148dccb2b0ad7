import { frame } from '#content/kit/frames';

/** An announcement on a dark strip, which its view keeps as long as the visible part of the text. */
export default (
  <scene width={700} height={32} mouseThrough>
    <image var="ground" {...frame('mask')} height={32} alpha={0.85} />
    <html var="txt_cont" height={25} />
  </scene>
);
