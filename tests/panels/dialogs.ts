export { CostMessageBox } from '#gamePlay/proxys/renderImpl/sysImple/Managers/Others/CostMessageBox';
export { IntroPanel } from '#gamePlay/proxys/renderImpl/sysImple/Managers/Others/IntroPanel';
export { MessageBox } from '#gamePlay/proxys/renderImpl/sysImple/Managers/Others/MessageBox';
export { MessageBoxCostA } from '#gamePlay/proxys/renderImpl/sysImple/Managers/Others/MessageBoxCostA';
export { MessageBoxCostB } from '#gamePlay/proxys/renderImpl/sysImple/Managers/Others/MessageBoxCostB';
export { MessageBoxTree } from '#gamePlay/proxys/renderImpl/sysImple/Managers/Others/MessageBoxTree';
