import { dataEngine } from '@engines/data';
import { DefaultApiServer } from '@/common/enums';
import { withinOpening } from '@/common/opening';
import { createAjaxWrapper } from './createAjaxWrapper';
import { sendOverNetwork } from './transport';

/** The one HTTP client of the process. Requests reach it through the data engine, which is handed it at start-up. */
export const ajaxWrapper = createAjaxWrapper({
  baseUrl: DefaultApiServer,
  transport: (request) => withinOpening(sendOverNetwork(request)),
  activeContext: dataEngine.getActiveNodeSdkRuntimeContext,
});
