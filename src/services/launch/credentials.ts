import { getGenericPassword, resetGenericPassword, setGenericPassword } from 'react-native-keychain';

/** The platform's protected store. Writing no secret removes the one that is there. */
export async function writeCredential(name: string, secret: string | undefined): Promise<void> {
  if (secret) await setGenericPassword(name, secret, { service: name });
  else await resetGenericPassword({ service: name });
}

export async function readCredential(name: string): Promise<string | undefined> {
  const entry = await getGenericPassword({ service: name });
  return entry ? entry.password : undefined;
}
