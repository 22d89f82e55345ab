import { useEffect, useState } from 'react';
import { asRecord } from '@/common/json';
import { encodeBody, fetchFromServer } from '../demoServer';
import { currentToken, settings } from '../phone/session';
import { messageOf } from '../ui/useTask';

/** Most answers come in an envelope; documents come bare. */
const unwrap = (answer: unknown) => asRecord(answer)['data'] ?? answer;

/** The server's answer to the signed-in user: to a POST when there is a body, else to a GET. */
export function useCompanyData(path: string, body?: object): { data?: unknown; failure?: string } {
  const [result, setResult] = useState({});
  const question = body && JSON.stringify(body);

  useEffect(() => {
    let wanted = true;
    const request = question ? { method: 'POST', ...encodeBody(JSON.parse(question)) } : {};
    void fetchFromServer(`/${path}?${new URLSearchParams({ locale: settings.lang })}`, request, currentToken())
      .then(async (response) => ({ data: unwrap(await response.json()) }))
      .catch((error) => ({ failure: messageOf(error) }))
      .then((outcome) => wanted && setResult(outcome));
    return () => void (wanted = false);
  }, [path, question]);

  return result;
}
