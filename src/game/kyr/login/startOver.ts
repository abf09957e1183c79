import { AlertBox } from '#game/kyr/bootstrap/AlertBox';
import { PfApi } from '#pf/PfApi';

/** Shows what can't be mended without starting over, and does that. */
export async function startOver(text: string, button?: string): Promise<void> {
  await AlertBox.show('提示', text, button);
  PfApi.getMe().reloadGame();
}
