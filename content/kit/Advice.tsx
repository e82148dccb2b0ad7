import { outlined, size, text } from './type';

/** The health advice that every game shows before play. */
export function Advice({ y, bottom }: { y?: number; bottom?: number }) {
  return (
    <label
      text={
        '抵制不良游戏，拒绝盗版游戏。注意自我保护，谨防受骗上当。\n适度游戏益脑，沉迷游戏伤身。合理安排时间，享受健康生活。'
      }
      fontSize={size.small}
      color={text.normal}
      {...outlined}
      width={700}
      leading={8}
      align="center"
      centerX={0}
      y={y}
      bottom={bottom}
    />
  );
}
