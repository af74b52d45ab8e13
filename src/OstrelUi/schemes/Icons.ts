/** Names of packaged images that several of the kit's classes show. */
export const Icons = { Project: "document_light_64.png" };
