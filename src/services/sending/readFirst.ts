import { RequestFailure } from '../http/RequestFailure';

/**
 * For what a request reads before it writes. When the line drops here, nothing has been sent yet, so the user must not
 * be told that it may have arrived.
 */
export function readFirst<Answer>(reading: Promise<Answer>): Promise<Answer> {
  return reading.catch((failure: unknown) => {
    if (failure instanceof RequestFailure) failure.isOfReading = true;
    throw failure;
  });
}
