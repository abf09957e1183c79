import { PfApi } from './PfApi.ts';
import { PfApiWeb } from './PfApiWeb.ts';
import { PlatForm } from './PlatForm.ts';

// Every host that isn't just a plain page.
PfApi.register(PlatForm.QNB_H5, PfApiWeb);
