/** What so many inspires add: "攻击、生命+30%". */
export function inspireText({ property = [] }: Tables['cfg_inspire'], total: number): string {
  const names = property.map(([attribute]) => m.st.getAttrDataById(attribute)?.display_name.slice(0, 2));
  return `${[...new Set(names)].join('、')}+${total}0%`;
}
