import type { SignedInUser } from '@contract/people';

/** What the mini program needs to find the user: compact JSON, in UTF-8, as Base64. */
export function bindingCode(api_server: string, { company, user_id, user_name, full_name }: SignedInUser): string {
  const record = {
    serverName: ['ali', 'hw'].find((name) => api_server.includes(name)) ?? 'aws',
    companyId: company?.company_id ?? 0,
    companyName: company?.company_name ?? '',
    userId: user_id ?? 0,
    userName: user_name ?? '',
    userFullName: full_name ?? '',
  };
  return btoa(String.fromCharCode(...new TextEncoder().encode(JSON.stringify(record))));
}
