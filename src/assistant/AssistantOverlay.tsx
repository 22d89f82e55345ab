import { Dimensions } from 'react-native';
import { asRecord, asText, isYes } from '@/common/json';
import { ignoreFailure } from '@/common/promises';
import { readLaunchValue } from '@/services/launch';
import { useLoad } from '@/services/loading/useLoad';
import { notBuilt } from '@/services/notBuilt';
import { useAppSelector } from '@/store';
import { AssistantBall } from './AssistantBall';
import { getAiHelperEntry } from './entry';

const screen = Dimensions.get('window');
const ballStart = { x: screen.width - 90, y: screen.height - 200 };

/** What the assistant draws above all screens. */
export function AssistantOverlay() {
  const base = useAppSelector((state) => state.baseDataReducer);
  const bridgeFlag = useLoad({ load: () => readLaunchValue('pelpel_bridge_flag'), onFailure: ignoreFailure });

  const { user_id, company } = base.user_data;
  const entry = getAiHelperEntry({
    config: base.ai_helper_config,
    configLoaded: base.ai_helper_config_loaded,
    bridgeEnabled: bridgeFlag.data !== 'N',
    baseUrl: base.base_url,
    apiServer: base.api_server,
    token: base.token,
    userId: user_id,
    companyId: company?.company_id,
    locale: base.locale,
  });
  if (!entry || isYes(company?.company_flag?.disable_one_login)) return null;

  const logo = asText(asRecord(base.ai_helper_config)['custom_icon_attachment_url']);
  return (
    <AssistantBall
      initialPosition={ballStart}
      ballSize={72}
      logo={logo}
      onBallPress={() => notBuilt('assistant sheet')}
    />
  );
}
