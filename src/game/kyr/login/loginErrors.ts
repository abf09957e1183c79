/**
 * Turns the numeric codes in answers about login, role creation and role selection into Chinese
 * texts for the player. Each table belongs to one lookup function below, and a code that its table
 * lacks gives the shared text for an unknown error.
 */
const UNKNOWN = '未知错误';

const LOGIN: Record<number, string> = {
  [-1]: '账号已登录',
  [-2]: '服务器异常',
  [-4]: '密码错误',
  [-5]: '错误次数太多，封停账号10分钟',
  [-6]: '登录间隔太短',
  [-7]: '账号不存在',
  [-8]: '账号未在本服务器激活',
  [-15]: '账号被封停',
  [-20]: '通知网关失败，联系系统管理员',
  [-25]: '登录超时',
  [-26]: '登录验证错误',
  [-27]: '服务器已满员',
  [-30]: '找不到该账号或IP不正常',
  [-50]: '该用户账号未登录',
  [-51]: '该用户账号已登录',
  [-55]: '服务器维护中',
  [-56]: '角色数据正在存档',
  [-100]: '该服务器不存在角色',
  [-101]: '角色已在其他服务器登录',
};

/**
 * Unlike the other two tables this one has positive keys, so a negative code finds nothing here.
 */
const CREATION: Record<number, string> = {
  246: '角色名存在非法字符',
  245: '角色数量过多',
  244: '正在游戏中',
  243: '其他区存在角色',
  242: '角色名存在非法字符',
  241: '角色名重复',
  240: '角色名过长',
  235: '角色名服务器异常',
  225: '游戏数据库异常',
  224: '插入角色数据失败',
  223: '角色名服务器异常',
  222: '操作过快,请稍后再试',
  221: '编码错误',
};

/**
 * A code that is missing here is appended to the unknown text: -44 reads 未知错误-44.
 */
const SELECTION: Record<number, string> = {
  [-40]: '选择的角色不存在',
  [-41]: '角色所在服务器正在维护中',
  [-42]: '角色已被删除',
  [-43]: '游戏服务器维护中',
};

/** What a code of `RET_LOGIN` or `RET_RELOGIN` means. */
export const loginError = (code: number): string => LOGIN[code] ?? UNKNOWN;

/** What a code of `RET_CREATE_ROLE` means. */
export const creationError = (code: number): string => CREATION[code] ?? UNKNOWN;

/** What a code of `RET_SELECT_ROLE` means. */
export const selectionError = (code: number): string => SELECTION[code] ?? `${UNKNOWN}${code}`;
