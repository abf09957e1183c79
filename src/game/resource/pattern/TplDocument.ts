/** An element of a document: its attributes and its children by name, several of one name as a list, texts as they stand. */
interface XmlElement {
  readonly [name: string]: string | XmlElement | readonly (string | XmlElement)[] | undefined;
}

/**
 * The XML documents that the pack holds beside its tables. The parser is fetched when the first one is asked for.
 *
 *     const config = await TplDocument.get('config');
 */
export class TplDocument {
  private static blocks = new Map<string, { text: string; parsed?: XmlElement }>();

  /** Replaces all documents by those of a pack. */
  static open(texts: ReadonlyMap<string, string>): void {
    TplDocument.blocks = new Map(Array.from(texts, ([name, text]) => [name, { text }]));
  }

  /** A document by the name of its block, or null. Fails when it isn't well-formed. */
  static async get(name: string): Promise<XmlElement | null> {
    const block = TplDocument.blocks.get(name);
    if (!block) return null;
    const { XMLParser, XMLValidator } = await import('fast-xml-parser');
    if (!block.parsed) {
      const valid = XMLValidator.validate(block.text);
      if (valid !== true) throw new Error(`数据表包在${name}处损坏：${valid.err.msg}`);
      const options = {
        ignoreAttributes: false,
        attributeNamePrefix: '',
        ignoreDeclaration: true,
        parseTagValue: false,
      };
      block.parsed = new XMLParser(options).parse(block.text) as XmlElement;
    }
    return block.parsed;
  }
}
