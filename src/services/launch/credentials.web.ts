// A browser has no protected store, so secrets live only as long as the page does.
const secrets = new Map<string, string | undefined>();

export async function writeCredential(name: string, secret: string | undefined): Promise<void> {
  secrets.set(name, secret || undefined);
}

export async function readCredential(name: string): Promise<string | undefined> {
  return secrets.get(name);
}
