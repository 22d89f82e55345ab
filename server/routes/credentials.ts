/*
 * Reads credentials from photos and looks them up again. The first route recognises an image that
 * the state already holds, the second finds a credential by type and id, and both answers pass
 * through presentCredential.
 */
import { findCredential, presentCredential, recognise } from '../documents/credentials';
import { contentTypeOf, findFile } from '../files';
import { done, PRODUCT, routes } from '../http/call';
import { textOf } from '../http/input';
import { badRequest } from '../http/refusal';

export const credentialRoutes = routes()
  .post(`${PRODUCT}/credentialsOcr/ocr`, async (c) => {
    const { type, attachment_url, id } = c.var.body;
    const url = textOf(attachment_url);
    // The content type is tested first, so the file is looked up only if its address stands for an
    // image.
    if (!contentTypeOf(url).startsWith('image/') || !(await findFile(c.var.state, url)))
      throw badRequest('Nothing can be read from this file. Please take a photo.', '无法识别该文件，请上传照片。');
    return done(c, presentCredential(recognise(c.var, textOf(type), url, id)));
  })
  .get(`${PRODUCT}/credentialsOcr/findById`, (c) => {
    const { type = '', id } = c.req.query();
    return done(c, presentCredential(findCredential(c.var, type, id)));
  });
