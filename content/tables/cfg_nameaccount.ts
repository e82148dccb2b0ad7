/**
 * Pairs two word lists by position to make account names.
 */
const firsts = `陆 沈 顾 苏 林 秦 楚 江 叶 白 萧 程 韩 唐 谢 云 风 夜 星 墨
  零号 赤焰 暗影 苍穹 极光 铁血 孤狼 银翼 深蓝 黑曜 霓虹 脉冲 量子 曙光 裂空 寒霜 疾风 雷霆 破晓 荒原
  机械 幻影 烈阳 冰原 钢铁 幽灵 猎鹰 青鸾 白夜 流火 长空 北极 南星 晨曦 远征 无畏 沉默 游侠 辐射 丛林`;

const lasts = `辰 曜 凌 炎 霜 渊 锋 岚 澈 弦 川 野 尘 越 隐 燃 刃 歌 遥 笙
  星河 长风 寒江 惊鸿 无痕 破军 听雨 归途 千寻 若水 临渊 望舒 逐月 踏雪 斩夜 燎原 拾光 北辰 未央 清野
  行者 猎手 骑士 先锋 守望者 旅人 信使 拓荒者 飞鸟 余烬 回声 尖兵 锋刃 卫士 指针 枪火 铁心 流浪者 追光者 觉醒者`;

/**
 * Splitting on runs of whitespace lets the lists wrap and indent freely.
 */
const words = (text: string) => text.split(/\s+/);
const last = words(lasts);

/**
 * lasts needs at least as many words as firsts.
 */
export default words(firsts).map((first, id) => ({
  id,
  name_first: first,
  name_last: last[id]!,
})) satisfies Tables['cfg_nameaccount'][];
