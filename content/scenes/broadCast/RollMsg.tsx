import { frame } from '#content/kit/frames';

/** A dark strip over which announcements run. It reaches the screen's edges, as its text does. */
export default (
  <scene width={700} height={32} mouseThrough>
    <image {...frame('mask')} left={-150} right={-150} top={0} bottom={0} alpha={0.85} />
    <html var="txt_cont" height={25} />
  </scene>
);
