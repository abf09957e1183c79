import { Box, type Button } from '#engine';

/** So many servers on one page, by number. */
interface Section {
  page: number;
  cntPerPage: number;
}

export class SrvSecItem extends Box<Section> {
  protected override showData({ page, cntPerPage }: Section): void {
    this.getChild<Button>('btnSrvSec')!.label = `${(page - 1) * cntPerPage + 1}~${page * cntPerPage}服`;
  }
}
