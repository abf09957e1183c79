/** An entry of the table of bundles. */
export type HeaderData = Partial<Omit<ReturnType<BundleHeader['getData']>, 'requireBundles'>> & {
  /** A list, or the names with commas between them. */
  requireBundles?: readonly string[] | string;
};

/** What is known of a bundle before it exists. */
export class BundleHeader {
  name = '';
  /** The role in the client that the bundle fills. */
  totem = '';
  symbolicName = '';
  /** The name under which the start-up hands over the activator. */
  activator = '';
  version = '';
  path = '';
  requireBundles: string[] = [];
  owner = '';
  description = '';

  constructor(data?: HeaderData) {
    this.setData(data);
  }

  /** What has to be active before it starts. */
  get require(): string[] {
    return this.requireBundles.filter(Boolean);
  }

  setRequireBundles(names: unknown): void {
    this.requireBundles = typeof names === 'string' ? names.split(',') : Array.isArray(names) ? [...names] : [];
  }

  /** Takes over the fields of an entry, or those of another header. */
  setData(data?: HeaderData): void {
    Object.assign(this, data);
    this.setRequireBundles(this.requireBundles);
  }

  getData() {
    const { name, totem, symbolicName, activator, version, path, requireBundles, owner, description } = this;
    return { name, totem, symbolicName, activator, version, path, requireBundles, owner, description };
  }

  toString(): string {
    const { name, totem, symbolicName: symblic, activator, version, path: classPath, requireBundles } = this;
    return Object.entries({ name, totem, symblic, activator, version, classPath, export: requireBundles.join(',') })
      .map(([label, value]) => `\n${label}: \t ${value}`)
      .join('');
  }
}
