/**
 * Two public announcements, in which `$1` and `$2` mark the places of values filled in later.
 */
export default [
  { id: 1, sys_msg: "[color='#62E643']$1[-]来到了曙光城，大家欢迎！", lamp: 1, system: 1 },
  {
    id: 2,
    sys_msg: "恭喜[color='#62E643']$1[-]在许愿机中获得了[a=item][t=color:$Yellow]【#item@name-$2#】[/t][/a]！",
    lamp: 1,
    system: 1,
  },
] satisfies Tables['cfg_syschar'][];
