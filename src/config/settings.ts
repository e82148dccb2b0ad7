/** Fixed values of this build, which its servers and its shell share. */
export const settings = {
  /** The page's "token" parameter inside the native shell. */
  pageToken: 'kladvox',
  /** Signs HTTP requests. */
  signingKey: 'q7#Rt2!mZx9$Lw4&Vb6*Ny1^Kc8@Hd3%Gf5(Js0)Pa-Ue_Ti+Yo=Wr~Mk.Xn',
  /** Marks a remembered account as complete; nothing sends it. */
  defaultPassword: '123456',
  /** For an environment record that names no API server. */
  defaultApiUrl: 'http://127.0.0.1:8080/api',
  /** Licences that the login screen names, each with its register's page. */
  licences: {
    site: { text: '网站备案号：本地开发版', url: 'https://beian.miit.gov.cn/' },
    culture: { text: '网络文化经营许可证：本地开发版', url: 'https://www.mct.gov.cn/' },
  },
} as const;
