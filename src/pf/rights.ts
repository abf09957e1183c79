/** What has to be said of who publishes the game. */
const LABELS = {
  license: '审批文号：',
  isbn: '出版物号：',
  publish_unit: '出版单位：',
  copyright_owner: '著作权人：',
  copyright_software: '登记号：',
  operation_unit: '运营单位：',
  icp: '备案号：',
} as const;

type Qualification = Partial<Record<keyof typeof LABELS, string>>;

export interface RightsInfo {
  qualification?: Qualification;
  /** The addresses of the user agreement and of the privacy policy. */
  service_url?: string;
  privary_url?: string;
}

/** All that is known, two entries a line. */
export function rightsText(known: Qualification = {}): string {
  const entries = Object.entries(LABELS)
    .filter(([key]) => known[key as keyof typeof LABELS])
    .map(([key, label]) => label + known[key as keyof typeof LABELS]);
  return entries.map((entry, i) => (i && i % 2 === 0 ? `\n${entry}` : entry)).join('');
}
