export { CostMessageBox } from '#features/Others/CostMessageBox';
export { IntroPanel } from '#features/Others/IntroPanel';
export { MessageBox } from '#features/Others/MessageBox';
export { MessageBoxCostA } from '#features/Others/MessageBoxCostA';
export { MessageBoxCostB } from '#features/Others/MessageBoxCostB';
export { MessageBoxTree } from '#features/Others/MessageBoxTree';
